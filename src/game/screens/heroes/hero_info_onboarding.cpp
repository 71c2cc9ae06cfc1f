#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/counters/currency_animation.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_rotator.h"
#include "game/widgets/entrances.h"
#include "game/widgets/lock.h"
#include "game/widgets/onboarding_hand.h"
#include "game/widgets/ui_sound.h"

// How the page of a hero introduces a new hero, and teaches the player to upgrade.
namespace game {
namespace {
constexpr float kFade = 0.5f;  // seconds for a group of widgets to fade in
constexpr int kTutorialUpgrades = 2;
// Where the hand rests, in canvas units from the button's middle; the button's text stays readable.
constexpr Vec3 kAtUpgrade{235, -105, 0}, kAtSelect{195, -95, 0};

void ShowGroups(const std::vector<Ref<CanvasGroup>>& groups, float delay = 0) {
    for (const Ref<CanvasGroup>& group : groups) {
        tween::Kill(group.Get());
        group->Object().SetActive(true);
        group->alpha = 0;
        tween::Fade(*group, 1, kFade).SetDelay(delay);
    }
}
void HideGroups(const std::vector<Ref<CanvasGroup>>& groups) {
    for (const Ref<CanvasGroup>& group : groups) {
        tween::Kill(group.Get());
        group->alpha = 0;
        group->Object().SetActive(false);
    }
}
}  // namespace

void UIHeroInfoMenu::GiveTokensIfNeeded(HeroType hero) {
    const HeroManager& roster = *HeroManager::instance;
    int need = -CurrencyManager::instance->GetCurrency(RewardType::Tokens);
    for (int level = 0; level < kTutorialUpgrades; ++level) need += roster.GetUpgradeCost(hero, level);
    if (need <= 0) return;
    const RewardPtr reward = RewardGeneratorChooser::GenerateTutorialTokensBackup(need);
    UICurrencyAnimation::Animation(reward->items.front(), kZero, CurrencyAnimations::None);
}

void UIHeroInfoMenu::PreUnlockProcess(HeroType hero) {
    canGoToShop_ = false;
    GiveTokensIfNeeded(hero);
}

// --- a new hero: first his master look appears and flies into its corner, then the hero himself appears

Routine UIHeroInfoMenu::ShowUnlockProcess(bool firstTime) {
    canGoToShop_ = false;
    if (firstTime) {
        leftArrowBtn->Object().SetActive(false);
        rightArrowBtn->Object().SetActive(false);
    }
    SceneObject& picture = heroPicture->Object();
    const Vec3 place = picture.Position();
    const float masterAlpha = masterSkinImage->Alpha();
    HideGroups(allOtherUICanvases);
    upgradePanelCanvasGroup->alpha = 0;
    masterSkinPanel->SetActive(false);
    DressHero(true);
    heroRotator->Disable();
    figure->Object().SetRotation(Yaw(heroRotator->startRotation - 180));
    co_await tween::RotateYaw(figure->Object(), heroRotator->startRotation, 0.6f);
    co_await Seconds(1);

    co_await tween::Scale(picture, 1.1f, 0.1f).SetEase(Ease::OutBack);
    PlayUiSound(AudioPlace::UI_Result_MoneyFall);
    tween::Scale(picture, 0.2f, 0.4f).SetEase(Ease::InOutSine);
    co_await tween::Move(picture, masterSkinImage->Object().Position(), 0.3f).SetEase(Ease::OutBack);
    masterSkinPanel->SetActive(true);
    masterSkinImage->SetAlpha(0);
    tween::Fade(*masterSkinImage, masterAlpha, 0.3f);
    PopIn(*masterSkinPanel, 0.75f, 0.7f);
    co_await Seconds(0.1f);

    GrowIn(masterSkinLock->Object(), 1.3f, 0.3f, Ease::OutQuad);
    tween::Kill(&picture);
    picture.SetPosition(place);
    DressHero(false);
    PopIn(picture, 0.3f, 0.5f);
    tween::Fade(*upgradePanelCanvasGroup, 1, kFade);
    co_await Seconds(kFade + 0.25f);
    ShowGroups(firstTime ? tutorialUICanvases : allOtherUICanvases);
    heroRotator->Enable();
    canGoToShop_ = true;
    EventAnimationEnded();
}

// --- the first two upgrades

void UIHeroInfoMenu::ForceClickOnboarding() {
    ForceClickOnboardingDone = false;
    HideGroups(allOtherUICanvases);
    ShowGroups(tutorialUICanvases, kFade);
    leftArrowBtn->Object().SetActive(false);
    rightArrowBtn->Object().SetActive(false);
    upgradeButton->autoScale = false;
    upgradeButton->UpdateButton();
    masterSkinPanel->SetActive(false);
    selectButton->Object().SetActive(true);
    selectedText->Object().SetActive(false);
    centralButtonsCanvasGroup->Object().SetActive(false);
    canGoToShop_ = false;
    SingletonTimer::AddTimer(kFade, this, [this] {  // the hand appears together with the button
        if (actedN_ == 0) hand->Show(upgradeButton->Object(), kAtUpgrade);
    });

    actedN_ = 0;
    acted2_ = false;
    StopListening();
    Listen<&UIHeroInfoMenu::OnTutorialUpgrade>(EventUpgrading);
    Listen<&UIHeroInfoMenu::OnTutorialSelect>(EventSelected);
}

void UIHeroInfoMenu::OnTutorialUpgrade(HeroType) {
    ++actedN_;
    hand->Hide();
    if (actedN_ == kTutorialUpgrades) ForceClickOnboardingDone = true;
    if (actedN_ <= kTutorialUpgrades) StartRoutine(PointOn());
}

// The hand waits until the new star has been shown, since no button reacts before.
Routine UIHeroInfoMenu::PointOn() {
    co_await Until([this] { return upgradeButton->Interactable(); });
    if (actedN_ < kTutorialUpgrades) {
        hand->Show(upgradeButton->Object(), kAtUpgrade);
    } else if (!acted2_) {
        ShowGroups({centralButtonsCanvasGroup});
        hand->Show(selectButton->Object(), kAtSelect);
    }
}

void UIHeroInfoMenu::OnTutorialSelect(HeroType) {
    if (std::exchange(acted2_, true)) return;
    ShowWaysOut();
    hand->Hide();
}

void UIHeroInfoMenu::ShowWaysOut() {
    for (const Ref<CanvasGroup>& group : allOtherUICanvases) {
        tween::Kill(group.Get());
        group->Object().SetActive(true);
        group->alpha = 1;
    }
    canGoToShop_ = true;
}

}  // namespace game
