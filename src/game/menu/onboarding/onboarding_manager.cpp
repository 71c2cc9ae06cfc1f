#include "game/menu/onboarding/onboarding_manager.h"

#include "engine/core/log.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/screens/roulette/reward_roulette.h"

namespace game {

void OnboardingManager::OnEnabled() {
    SingletonMono::OnEnabled();
    BeforePlay::news = this;
    // Listens here, not in OnStarted: by then, a live event may have granted a hero that it owed the player.
    if (HeroManager::instance)
        Listen<&OnboardingManager::OnHeroUnlocked>(HeroManager::instance->EventHeroUnlocked);
}

void OnboardingManager::OnStarted() {
    // A player who leaves the reward roulette wants to go on playing, not to see more news.
    UIRewardRoulette::EventLeft.Add<&OnboardingManager::ClearQueue>(this);
    Init();
}

void OnboardingManager::OnDestroyed() {
    queue_.clear();
    current_.reset();
    givenUp_.reset();
}

void OnboardingManager::Init() {
    Onboardings due = findDue ? findDue() : Onboardings();
    if (due.size() > 1)
        std::erase_if(due, [](const auto& step) { return dynamic_cast<HeroUpgradeOnboarding*>(step.get()); });
    queue_.assign(std::move_iterator(due.begin()), std::move_iterator(due.end()));
}

void OnboardingManager::ShowOnboarding() {
    if (queue_.empty()) return Log::Warning("There is no onboarding to show.");
    std::unique_ptr<IOnboarding> next = std::move(queue_.front());
    queue_.pop_front();
    Start(std::move(next));
}

void OnboardingManager::ShowHeroInHeroMenu(HeroType heroType) {
    Start(std::make_unique<HeroShowInMenu>(heroType));
}

void OnboardingManager::ClearQueue() {
    queue_.clear();
    if (current_) givenUp_ = std::move(current_);
}

void OnboardingManager::Start(std::unique_ptr<IOnboarding> step) {
    IOnboarding* const started = step.get();
    current_ = std::move(step);
    started->SubscribeCompleted([this, started] { OnCompleted(started); });
    // An onboarding that can't be shown must not keep the player from his level.
    if (!Guarded([&] { started->Show(); }, [] { return "showing an onboarding"; })) OnCompleted(started);
}

void OnboardingManager::OnCompleted(const IOnboarding* step) {
    if (step == givenUp_.get()) {
        givenUp_.reset();
        if (current_) return;
    } else if (step == current_.get()) {
        current_.reset();
    } else {
        return;
    }
    if (queue_.empty()) {
        AllOnboardingsEnded();
    } else {
        ShowOnboarding();
    }
}

std::optional<std::type_index> OnboardingManager::CurrentOnboardingType() const {
    if (!current_) return std::nullopt;
    const IOnboarding& step = *current_;
    return typeid(step);
}

HeroType OnboardingManager::HeroShowHeroType() const {
    const auto* shown = dynamic_cast<const HeroShowInMenu*>(current_.get());
    return shown ? shown->HeroType() : kNoHero;
}

void OnboardingManager::OnHeroUnlocked(HeroType heroType, const std::string&) {
    TutorialState::instance->LastUnlockedSkinId.SetValue(HeroTypeExtensions::GetId(heroType));
}

}  // namespace game
