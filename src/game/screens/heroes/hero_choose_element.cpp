#include "game/screens/heroes/hero_choose_element.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/screens/heroes/hero_star.h"
#include "game/widgets/entrances.h"
#include "game/widgets/lock.h"
#include "game/widgets/onboarding_clicker_helper.h"

namespace game {
namespace {
constexpr float kPulseTime = 5;  // seconds between two pulses of a card whose hero can be upgraded

std::string Fraction(int done, int goal) { return std::to_string(done) + "/" + std::to_string(goal); }
float Part(int done, int goal) {
    return Clamp01(static_cast<float>(done) / static_cast<float>(std::max(goal, 1)));
}
}  // namespace

// --- the progress towards a hero

void UIHeroChooseElement::UIMissionProgress::SetActive(bool active) const {
    missionsParts->SetActive(active);
}

void UIHeroChooseElement::UIMissionProgress::Show(Progress progress) const {
    SetActive(true);
    progressText->text = Fraction(progress.done, progress.goal);
    this->progress->fillAmount = Part(progress.done, progress.goal);
}

void UIHeroChooseElement::UIEventProgress::SetState(bool shown, bool locked) const {
    eventParts->SetActive(shown);
    backGradient->Object().SetActive(shown && !locked);
    cardGlowUnlocked->Object().SetActive(shown && !locked);
    cardGlowLocked->Object().SetActive(shown && locked);
}

void UIHeroChooseElement::UIEventProgress::UpdateValue(bool locked, int held, int goal) const {
    progressBarRoot->SetActive(locked);
    shardsIcon->Object().SetActive(!locked);
    progressTextShards->Object().SetActive(!locked);
    progressTextBar->text = Fraction(held, goal);
    progressTextShards->text = std::to_string(held);
    progressBar->fillAmount = Part(held, goal);
}

void UIHeroChooseElement::BuildProgress() {
    const bool isLocked = !HeroManager::instance->IsUnlocked(heroType_);
    missionProgress.SetActive(false);
    eventProgress.SetState(false, isLocked);
    shardsEvent_ = EventType::None;

    const MissionHeroUnlocker* missions = MissionHeroUnlocker::instance.Get();
    if (isLocked && missions && missions->IsHeroToUnlock(heroType_))
        return missionProgress.Show(
            {MissionHeroUnlocker::GetMissionsCompleted(), missions->GetMissionsToUnlock(heroType_)});

    shardsEvent_ = EventHeroes::GetEventType(heroType_);
    if (shardsEvent_ != EventType::None) {
        eventProgress.SetState(true, isLocked);
        eventProgress.shardsIcon->sprite =
            AssetsManager::GetIcon(RewardType::Shards, RewardIconType::Normal, heroType_);
        eventProgress.UpdateValue(isLocked, CurrencyManager::instance->GetShards(heroType_),
                                  EventHeroes::Get().GetNextLevelShards(shardsEvent_));
    } else if (isLocked && questProgress) {
        if (const std::optional<Progress> progress = questProgress(heroType_))
            missionProgress.Show(*progress);
    }
}

// --- the card

void UIHeroChooseElement::Build(int index, const HeroSO& hero) {
    heroType_ = hero.heroType;
    rarity_ = hero.rarity;
    elementIndex_ = index;
    nameText->text = hero.HeroName();
    heroImage->sprite = AssetsManager::GetSkinIcon(heroType_);
    chooseButton->Clicked.Clear();
    chooseButton->Clicked.Add<&UIHeroChooseElement::Choose>(this);
    BuildProgress();
}

void UIHeroChooseElement::RefreshVisual(bool selected, bool notified) {
    RefreshVisual(!HeroManager::instance->IsUnlocked(heroType_), selected, notified);
}

void UIHeroChooseElement::RefreshVisual(bool isLocked, bool selected, bool notified) {
    if (shardsEvent_ != EventType::None) eventProgress.SetState(true, isLocked);
    SetNotify(notified && !isLocked);
    uiLock->Object().SetActive(isLocked);
    tween::Kill(heroImage.Get());
    heroImage->color = isLocked ? lockedColor : kWhite;
    bgImage->Object().SetActive(!isLocked);
    ShowStars(!isLocked && shardsEvent_ == EventType::None);
    if (isLocked) return uiLock->Close();

    const std::vector<HeroRarityGround>& grounds = selected ? selectedBackground : unselectedBackground;
    const auto ground = std::ranges::find(grounds, rarity_, &HeroRarityGround::rarity);
    if (ground == grounds.end()) throw OutOfRangeError("rarity", "No sprite for that rarity!");
    tween::Kill(bgImage.Get());
    bgImage->color = ground->top;
    bgImage->style.below = ground->below;
    missionProgress.SetActive(false);
    heroImage->sprite = AssetsManager::GetSkinIcon(heroType_);
    if (shardsEvent_ != EventType::None) {
        eventProgress.UpdateValue(false, CurrencyManager::instance->GetShards(heroType_),
                                  EventHeroes::Get().GetNextLevelShards(shardsEvent_));
    } else {
        RefreshStars();
    }
}

void UIHeroChooseElement::ShowStars(bool shown) const {
    for (const Ref<UIHeroStar>& star : stars) star->Object().SetActive(shown);
}

void UIHeroChooseElement::RefreshStars() {
    const auto [isPage2, remainder] = HeroManager::instance->GetStarsRemainder(heroType_);
    for (int i = 0; i < static_cast<int>(stars.size()); ++i)
        stars[static_cast<size_t>(i)]->Build(isPage2 || i < remainder, isPage2 && i < remainder, nullptr);
}

void UIHeroChooseElement::SetNotify(bool on) {
    notifyImage->SetActive(on);
    blickImage->Object().SetActive(on);
    chooseButton->autoScale = on;
    if (on) {
        chooseButton->autoScaleTime = kPulseTime;
        // The cards pulse one after the other.
        chooseButton->autoScaleOffset = static_cast<float>(elementIndex_);
    }
    chooseButton->UpdateButton();
}

// --- a new hero

void UIHeroChooseElement::LockItem() { RefreshVisual(true, false, false); }

Routine UIHeroChooseElement::UnlockAnimation() {
    co_await UnlockAnimation([] {});
    co_await PressTheButton();
}

Routine UIHeroChooseElement::UnlockAnimation(std::function<void()> onEnded) {
    const Color ground = bgImage->color.WithAlpha(1);
    FadeIn(*bgImage, ground.a, 0.15f).SetDelay(0.4f);
    tween::ChangeColor(*heroImage, kWhite, 0.15f).SetDelay(0.4f);
    co_await uiLock->UnlockAnimation();
    onEnded();
}

Routine UIHeroChooseElement::PressTheButton() {
    if (OnboardingClickerHelper* pointer = OnboardingClickerHelper::instance.Get())
        pointer->ShowHelper(*Object().Rectangle(), 0.33f);
    co_await Seconds(0.1f);
    chooseButton->Press();
    co_await Seconds(0.4f);
    chooseButton->Release();
}

}  // namespace game
