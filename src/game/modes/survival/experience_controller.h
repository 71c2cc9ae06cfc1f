#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

struct SurvivalModeConfig;
class UIExperienceBar;

// Counts the experience that the hero gathers from fallen zombies. Experience is a reward item, and arrives
// through RewardManager::EventRewardItemVisualised.
class ExperienceController final : public Component {
public:
    Event<> LevelReached;  // raised at most once for each gain; surplus experience is kept

    Ref<UIExperienceBar> bar;
    const SurvivalModeConfig* config = nullptr;

    void Run();
    void Stop();
    int CurrentLevel() const { return currentLevel_; }  // counts from 0
    float CalculateCurrentLevelProgress() const;
    void SetBarFillRefreshPaused(bool isPaused) { isBarFillRefreshPaused_ = isPaused; }

    Routine OnItemVisualised(RewardItem item, Vec3 originPosition, CurrencyFlight animation);

private:
    void OnExperienceReceived(int amount);

    int currentExperience_ = 0;  // towards the next level
    int currentLevel_ = 0;
    bool isBarFillRefreshPaused_ = false;
};

}  // namespace game
