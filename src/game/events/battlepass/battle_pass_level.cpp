#include "game/events/battlepass/battle_pass_level.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kStarFrom = 0.35f, kNumberFrom = 0.8f;
constexpr float kStarOvershoot = 3;

// Lets the graphic grow to its full size and fade in.
Tween Appear(Graphic& graphic, float from, float seconds) {
    SceneObject& object = graphic.Object();
    tween::Kill(&graphic);
    tween::Kill(&object);
    graphic.SetAlpha(0);
    tween::Fade(graphic, 1, seconds);
    object.SetLocalScale(from);
    return tween::Scale(object, 1, seconds);
}
}  // namespace

void UIBattlePassLevel::Setup(bool locked, int number, SceneObject& parent) {
    starFront->SetEnabled(!locked);
    levelNumber->text = std::to_string(number);
    if (Object().Parent() != &parent) Object().SetParent(&parent, false);
    Object().SetAsLastSibling();
}

void UIBattlePassLevel::AnimateUnlock(float seconds) {
    PlayUiSound(AudioPlace::UI_Hero_Upgraded);
    starFront->SetEnabled(true);
    Appear(*starFront, kStarFrom, seconds).SetEase(Ease::OutBack, kStarOvershoot);
    Appear(*levelNumber, kNumberFrom, seconds).SetEase(Ease::OutBack);
}

}  // namespace game
