#include <algorithm>

#include "engine/canvas/drawing.h"
#include "engine/canvas/engine_icons.h"
#include "engine/canvas/icons.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/enemies/modules/wandering.h"
#include "templates/enemies/parts/walker.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kMarkHeight = 2.7f;  // metres; above the hearts that show the enemy's health

// The icon with a rim, so that it stands out from pale floors and from the light of the enemy's cone of
// sight.
std::shared_ptr<Sprite> Sign(const std::string& icon) {
    const std::string name = icon + "_sign";
    if (!Icons::Has(name)) {
        const IconDrawing draw =
            std::ranges::find(EngineIcons(), icon, &std::pair<std::string, IconDrawing>::first)->second;
        Icons::Register(name, [draw](Drawing& sign) {
            sign.Shrink(0.875f);  // the rim needs room
            draw(sign);
            sign.Rim(7, kInk);
        });
    }
    return Icons::Get(name);
}
}  // namespace

void AddEars(SceneObject& enemy, float hearingRange) {
    SceneObject& sign = enemy.AddChild("Mark");
    sign.SetLocalPosition({0, kMarkHeight, 0});
    sign.SetLocalScale(0.6f);
    SpriteRenderer& renderer =
        sign.AddComponent<SpriteRenderer>([](SpriteRenderer& shown) { shown.order = 20; });
    sign.AddComponent<AlwaysControlRotation>();
    EnemyMark& mark = enemy.AddComponent<EnemyMark>([&](EnemyMark& made) {
        made.alertRenderer = &renderer;
        made.questionSprite = Sign("question");
        made.exclamationSprite = Sign("exclamation");
        made.questionColor = Color::Hex(0xffc93c);
        made.exclamationColor = Color::Hex(0xff3b2f);
    });
    enemy.AddComponent<WanderingModFSM>([&](WanderingModFSM& wandering) {
        wandering.mark = &mark;
        wandering.hearingRangeBase = hearingRange;
    });
}

}  // namespace game
