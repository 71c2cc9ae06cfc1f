#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

struct SurvivalModeConfig;
class UIExperienceBar;

// Counts what the hero gathers from fallen zombies. It comes like every other reward of the level.
class ExperienceController final : public Component {
public:
    Event<> LevelReached;  // at most once for each gain; the rest is kept

    Ref<UIExperienceBar> bar;
    const SurvivalModeConfig* config = nullptr;

    void Run();
    void Stop();
    int CurrentLevel() const { return currentLevel_; }  // from 0
    float CalculateCurrentLevelProgress() const;
    void SetBarFillRefreshPaused(bool isPaused) { isBarFillRefreshPaused_ = isPaused; }

    Routine OnItemVisualised(RewardItem item, Vec3 originPosition, CurrencyFlight animation);

private:
    void OnExperienceReceived(int amount);

    int currentExperience_ = 0;  // in this level
    int currentLevel_ = 0;
    bool isBarFillRefreshPaused_ = false;
};

}  // namespace game
