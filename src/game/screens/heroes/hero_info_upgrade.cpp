#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character_animations.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/heroes/hero_ability.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_rotator.h"
#include "game/screens/heroes/hero_star.h"
#include "game/widgets/entrances.h"
#include "game/widgets/lock.h"
#include "game/widgets/ui_sound.h"

// What the page of a hero shows when a star was bought.
namespace game {
namespace {
constexpr float kStarTime = 0.4f;  // seconds for a star to light up
constexpr float kAside = 1000;     // canvas units that the bar of stars moves aside, out of sight
constexpr float kFlyTime = 0.6f, kFlyNext = 0.33f;
constexpr float kArrowBelow = 40, kArrowAbove = 60;  // canvas units; the arrow rises from below its place
constexpr float kGainAside = 40;   // canvas units that the gained health slides in from the side
constexpr float kFarScale = 0.2f;  // scale of the hero's picture when it comes out of masterSkinImage

const HeroManager& HeroRoster() { return *HeroManager::instance; }
}  // namespace

Routine UIHeroInfoMenu::UpgradeCoroutine(bool canUpgrade) {
    PlayUiSound(AudioPlace::UI_Hero_Upgraded);
    ChangeButtonsInteractivity(false);
    auto [isPage2, remainder] = HeroRoster().GetStarsRemainder(hero_);
    const int pageStars = HeroManager::StarsToNewPage(hero_);
    const bool toPage2 = isPage2 && remainder == 0;
    const bool toPage3 = isPage2 && remainder >= pageStars;
    if (!toPage3 && !canUpgrade) RefreshUpgradeButton(isPage2, false, true);
    if (toPage2) {  // the last star of the first page is still to light up
        remainder = pageStars;
        isPage2 = false;
    }
    upgradeEffect->Play();
    figure->animations->PlayUpgrade();

    if (remainder >= 1 && remainder <= static_cast<int>(ShownStars().size())) {
        Image& effect = IsMythical() ? *starEffectPluckMythic : *starEffectPluckNormal;
        co_await ShownStars()[static_cast<size_t>(remainder - 1)]->ActivateWithAnim(true, isPage2, effect,
                                                                                    kStarTime);
    }
    if (toPage2 || toPage3) {
        co_await AbilitiesFlyIn(toPage3);
        co_await Seconds(0.1f);
        co_await StarsMovement(toPage3);
        isPage2 = true;
        RefreshUpgradeButton(true, canUpgrade, true);
    }
    StartRoutine(LevelUpgradeAnimation(1, HeroRoster().GetLevel(hero_) > 1));
    co_await HealthGainAnimation(1);
    if (toPage3) {
        heroRotator->Disable();
        co_await MasterSkinUnlock();
        PopIn(upgradesComingSoon->Object(), 0.5f, 0.5f);
        co_await Seconds(0.5f);
        heroRotator->Enable();
    }
    RefreshUpgradeButton(isPage2, canUpgrade, true);
    ExplainNextAbility();
    co_await Seconds(0.5f);
    ChangeButtonsInteractivity(true);
}

// Ends all running animations and puts everything back where it belongs.
void UIHeroInfoMenu::FinishAnimations() {
    for (const Ref<RectTransform>& bar : {starsForNormalParent, starsForMythicalParent}) {
        tween::Kill(bar.Get());
        bar->SetAnchoredPosition({0, bar->AnchoredPosition().y});
    }
    for (SceneObject* object : {upgradesPanel.Get(), masterSkinPanel.Get(), &heroPicture->Object(),
                                &upgradesComingSoon->Object(), &levelText->Object(), &heartIcon->Object()}) {
        tween::Kill(object);
        object->SetLocalScale(1);
    }
    for (const Ref<UIHeroAbility>& ability : oldAbilities) tween::Kill(&ability->Object(), true);
    for (const Ref<Image>& effect : {starEffectPluckNormal, starEffectPluckMythic, levelArrowImage}) {
        tween::Kill(effect.Get());
        effect->SetAlpha(0);
    }
    tween::Kill(&levelArrowImage->Rectangle(), true);
    tween::Kill(&healthGainText->Rectangle(), true);
    tween::Kill(healthGainText.Get());
    healthGainText->SetAlpha(0);
    tween::Kill(heroPicture.Get());
    heroPicture->SetAnchoredPosition(picturePlace_);
}

// --- a page of stars is full

// The abilities of the page's stars fly to those that were earned before.
Routine UIHeroInfoMenu::AbilitiesFlyIn(bool isPage3) {
    std::vector<UIHeroAbility*> sources;
    for (const Ref<UIHeroStar>& star : ShownStars())
        if (star->uiAbility && star->uiAbility->HasAbility()) sources.push_back(star->uiAbility.Get());
    std::vector<Vec3> starts;
    for (const UIHeroAbility* source : sources) starts.push_back(source->Object().Position());

    RefreshOldAbilities(true, isPage3);
    for (UIHeroAbility* source : sources) source->Hide();
    const size_t first = isPage3 ? HeroRoster().GetPage1Abilities(hero_).size() : 0;
    struct Flight {
        SceneObject* tile;
        Vec3 to;
    };
    std::vector<Flight> flights;
    for (size_t i = 0; i < starts.size() && first + i < oldAbilities.size(); ++i) {
        SceneObject& tile = oldAbilities[first + i]->Object();
        flights.push_back({&tile, tile.Position()});
        tile.SetPosition(starts[i]);
    }
    for (const Flight& flight : flights) {
        tween::Move(*flight.tile, flight.to, kFlyTime);
        co_await Seconds(kFlyNext);
    }
}

// The bar of stars slides away; for the second page it comes back empty.
Routine UIHeroInfoMenu::StarsMovement(bool toPage3) {
    RectTransform& bar = IsMythical() ? *starsForMythicalParent : *starsForNormalParent;
    co_await tween::MoveAnchored(bar, 0, -kAside, 0.5f).SetEase(Ease::InBack);
    if (toPage3) {
        co_await ShrinkAway(*upgradesPanel, 0.4f, 0.5f, Ease::InBack);
        upgradesPanel->SetLocalScale(1);
        bar.SetAnchoredPosition({0, bar.AnchoredPosition().y});
    } else {
        RefreshStarsBar(true, 0);
        bar.SetAnchoredPosition({kAside, bar.AnchoredPosition().y});
        tween::MoveAnchored(bar, 0, 0, 0.4f).SetEase(Ease::OutBack);
    }
}

// --- level and health

Routine UIHeroInfoMenu::LevelUpgradeAnimation(float time, bool withArrow) {
    const float alpha = levelText->Alpha();
    levelText->SetAlpha(1);
    tween::Fade(*levelText, alpha, 0.5f * time).SetEase(Ease::InCirc);
    RefreshLevel();
    Sequence swell(&levelText->Object());
    swell.Append(tween::Scale(levelText->Object(), 1.15f, 0.2f * time).SetEase(Ease::OutCirc));
    swell.Append(tween::Scale(levelText->Object(), 1, 0.33f * time).SetEase(Ease::InCirc));
    if (!withArrow) co_return;

    RectTransform& arrow = levelArrowImage->Rectangle();
    const Vec2 rest = arrow.AnchoredPosition();
    arrow.SetAnchoredPosition(rest - Vec2(0, kArrowBelow));
    Sequence rise(&arrow);
    rise.Append(tween::Fade(*levelArrowImage, 1, 0.4f * time).SetEase(Ease::OutCirc));
    rise.Append(tween::Fade(*levelArrowImage, 0, 0.4f * time).SetEase(Ease::InCirc));
    rise.Insert(0, tween::MoveAnchored(arrow, 1, rest.y + kArrowAbove, 0.7f * time));
    rise.OnKill(&arrow, [&arrow, rest] { arrow.SetAnchoredPosition(rest); });
    co_await Seconds(0.6f * time);
}

Routine UIHeroInfoMenu::HealthGainAnimation(float time) {
    const float gain = HeroRoster().GetHealthUnscaled(hero_) - oldHealth_;
    const auto showGain = [this](int amount) { healthGainText->text = "+" + std::to_string(amount); };
    showGain(static_cast<int>(gain));
    RectTransform& place = healthGainText->Rectangle();
    const float rest = place.AnchoredPosition().x;
    place.SetAnchoredPosition({rest + kGainAside, place.AnchoredPosition().y});
    tween::MoveAnchored(place, 0, rest, 0.2f * time).SetEase(Ease::OutCirc);
    FadeIn(*healthGainText, 1, 0.2f * time).SetEase(Ease::OutCirc);

    const float countTime = 0.8f * time;
    for (float passed = 0; passed < countTime; passed += Time::UnscaledDelta()) {
        const float part = passed / countTime;
        const int counted = static_cast<int>(part * (gain + 0.35f - 1)) + 1;
        RefreshHealthAmount(oldHealth_ + static_cast<float>(counted));
        showGain(counted);
        heartIcon->Object().SetLocalScale(1 + 0.3f * part);
        co_await NextTick();
    }
    RefreshHealthAmount(oldHealth_ + gain);
    showGain(static_cast<int>(gain));
    tween::Scale(heartIcon->Object(), 1, 0.1f * time).SetEase(Ease::InCirc);
    tween::Fade(*healthGainText, 0, 0.2f * time).SetEase(Ease::InCirc);
}

// --- the last star

Routine UIHeroInfoMenu::MasterSkinUnlock() {
    RotateHeroToCam();
    tween::Fade(*masterSkinImage, 1, 0.5f);
    co_await masterSkinLock->UnlockAnimation();
    co_await MasterSkinFlyInAnimation();
}

// The hero shrinks away, and comes back in his master look out of its small picture.
Routine UIHeroInfoMenu::MasterSkinFlyInAnimation() {
    SceneObject& picture = heroPicture->Object();
    const Vec3 place = picture.Position();
    co_await Seconds(0.3f);
    co_await tween::Scale(picture, 0.3f, 0.22f).SetEase(Ease::Linear);
    picture.SetLocalScale(0);  // not deactivated, since an inactive figure can't be dressed
    DressHero(true);
    tween::Fade(*masterSkinImage, 0, 0.2f);
    ShrinkAway(*masterSkinPanel, 0, 0.33f, Ease::OutSine);
    co_await Seconds(0.1f);

    picture.SetPosition(masterSkinImage->Object().Position());
    picture.SetLocalScale(kFarScale);
    tween::Move(picture, place, 0.3f).SetEase(Ease::OutBack);
    tween::Scale(picture, 1.1f, 0.3f).SetEase(Ease::OutBack);
    PlayUiSound(AudioPlace::UI_Result_MoneyFall);
    co_await Seconds(0.3f);
    co_await tween::Scale(picture, 1, 0.3f).SetEase(Ease::Linear);
}

}  // namespace game
