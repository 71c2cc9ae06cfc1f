#include "game/screens/heroes/hero_ability.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/icons.h"
#include "engine/tweens/object_tweens.h"
#include "game/economy/heroes/hero_so.h"

namespace game {
namespace {
constexpr Color kRim = Color::Hex(0x1B2142);
}

void UIHeroAbility::OnCreated() {
    if (lockedDummyImage) coverAlpha_ = lockedDummyImage->Alpha();
}

void UIHeroAbility::Build(const HeroAbility* ability, bool taken) {
    // An item that the catalogue does not know gives nothing that could be shown.
    ability_ = ability;
    hasAbility_ = ability && ability->Item();
    SetChosen(false);
    if (!hasAbility_) return Hide();
    Object().SetActive(true);
    isWeapon_ = ability->IsWeapon();
    SwitchBackground(taken);
    iconImage->sprite = Icons::Get(ability->heroMenuWidgetIcon);
    if (lockedDummyImage) {
        tween::Kill(lockedDummyImage.Get());
        lockedDummyImage->Object().SetActive(!taken);
        lockedDummyImage->SetAlpha(coverAlpha_);
    }
    if (tickImage) tickImage->SetEnabled(taken);
    if (descriptionText)
        descriptionText->text = ability->HeroMenuDescription().Format(ability->GetAbilityValueText());
}

void UIHeroAbility::SetChosen(bool chosen) { backgroundImage->style.outlineColor = chosen ? kWhite : kRim; }

void UIHeroAbility::SwitchBackground(bool taken) {
    const Ground& ground = !taken ? locked : isWeapon_ ? weapon : perk;
    backgroundImage->color = ground.top;
    backgroundImage->style.below = ground.below;
}

Routine UIHeroAbility::AnimateActivation(float time) {
    SwitchBackground(true);
    if (lockedDummyImage) {
        lockedDummyImage->Object().SetActive(true);
        tween::Fade(*lockedDummyImage, 0, 0.5f * time);
    }
    co_await Seconds(0.33f * time);
    if (!tickImage) co_return;
    tickImage->SetEnabled(true);
    tickImage->Object().SetLocalScale(0.8f);
    co_await tween::Scale(tickImage->Object(), 1, 0.33f * time).SetEase(Ease::OutBack);
}

void UIHeroAbility::Hide() { Object().SetActive(false); }

}  // namespace game
