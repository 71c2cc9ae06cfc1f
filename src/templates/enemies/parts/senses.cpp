#include "engine/canvas/icons.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/enemies/modules/wandering.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {
constexpr float kMarkHeight = 2.05f;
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
        made.questionSprite = Icons::Get("question");
        made.exclamationSprite = Icons::Get("exclamation");
        made.questionColor = Color::Hex(0xffc93c);
        made.exclamationColor = Color::Hex(0xff3b2f);
    });
    enemy.AddComponent<WanderingModFSM>([&](WanderingModFSM& wandering) {
        wandering.mark = &mark;
        wandering.hearingRangeBase = hearingRange;
    });
}

}  // namespace game
