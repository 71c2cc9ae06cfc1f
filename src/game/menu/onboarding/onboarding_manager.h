#pragma once
#include <algorithm>
#include <deque>
#include <optional>
#include <typeindex>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/hero_id.h"
#include "game/level/flow/before_play.h"
#include "game/menu/onboarding/onboarding_steps.h"
#include "game/ui/window/onboarding.h"

namespace game {

// Shows the player, one after another, what is new since he last played. Before a level's intro the level
// flow asks for it; features that give something new ask for it again.
class OnboardingManager final : public SingletonMono<OnboardingManager>, public BeforePlay::News {
public:
    // The player has seen the last in the queue.
    static inline Event<>& AllOnboardingsEnded = BeforePlay::EventNewsEnded;

    void Init();  // fills the queue with what is due now
    bool NeedToShowOnboarding() const override { return !queue_.empty(); }
    void ShowOnboarding() override;
    void ShowHeroInHeroMenu(HeroType heroType);
    void ClearQueue();  // also gives up the current one, whose window stays open

    std::optional<std::type_index> CurrentOnboardingType() const;  // the class of the current onboarding
    HeroType HeroShowHeroType() const;                             // kNoHero unless a hero is being shown
    // Whether an onboarding of this class is being shown or is in the queue.
    template <typename T>
    bool HasInQueue(const std::function<bool(const T&)>& filter = nullptr) const {
        const auto matches = [&](const std::unique_ptr<IOnboarding>& step) {
            const T* found = dynamic_cast<const T*>(step.get());
            return found && (!filter || filter(*found));
        };
        return matches(current_) || std::any_of(queue_.begin(), queue_.end(), matches);
    }

    Onboardings (*findDue)() = nullptr;  // everything that is due now, in the order of showing

    void OnEnabled() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void Start(std::unique_ptr<IOnboarding> step);
    void OnCompleted(const IOnboarding* step);
    void OnHeroUnlocked(HeroType heroType, const std::string& source);

    std::deque<std::unique_ptr<IOnboarding>> queue_;
    std::unique_ptr<IOnboarding> current_;
    std::unique_ptr<IOnboarding> givenUp_;  // its window is still open
};

}  // namespace game
