#include "game/screens/heroes/hero_star.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/screens/heroes/hero_ability.h"

namespace game {

void UIHeroStar::Build(bool isFilled, bool isMaster, const HeroAbility* ability) {
    BuildImage(isFilled, isMaster);
    if (uiAbility) uiAbility->Build(ability, isFilled);
}

void UIHeroStar::BuildImage(bool isFilled, bool isMaster) {
    starImage->sprite = !isFilled ? empty : isMaster ? masterFull : full;
}

Routine UIHeroStar::ActivateWithAnim(bool isFilled, bool isMaster, Image& effectPluck, float time) {
    SceneObject& effect = effectPluck.Object();
    tween::Kill(&effect);
    tween::Kill(&effectPluck);
    effect.SetActive(true);
    effect.SetPosition(starImage->Object().Position());
    effectPluck.color = kWhite.WithAlpha(0.5f);
    tween::Fade(effectPluck, 1, 0.1f * time);
    effect.SetLocalScale(0.6f);
    tween::Scale(effect, 1.5f, 0.3f * time).SetEase(Ease::OutCirc);
    co_await Seconds(0.3f * time);

    tween::Scale(effect, 1, 0.5f * time).SetEase(Ease::OutSine);
    tween::Fade(effectPluck, 0, 0.7f * time).SetEase(Ease::InCirc);
    BuildImage(isFilled, isMaster);
    if (!uiAbility || !uiAbility->HasAbility()) co_return;
    co_await Seconds(0.15f * time);
    co_await uiAbility->AnimateActivation(time);
}

}  // namespace game
