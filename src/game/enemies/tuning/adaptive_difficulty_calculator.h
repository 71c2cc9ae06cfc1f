#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// How hard the enemies are: the row of their tables that a level uses. It grows when the player finishes
// levels nearly unhurt, and falls when he is hurt much or fails. A mission names its own.
class AdaptiveDifficultyCalculator final : public Component {
public:
    static constexpr int kOrder = -90;  // loaded before any enemy asks
    static constexpr int kHighest = 11;

    int diffLossDeath = 3;                                      // steps lost with a level
    float lowestNormalLoss = 0.35f, highestNormalLoss = 0.65f;  // average parts of his health
    int diffLossOnDeltaHealthNormal = 1;                        // steps, above that
    int diffGainNormal = 1;                                     // steps, below that
    float lowHealthValue = 0.3f;                                // part of his health; what he loses below it
    float lowHealthWeight = 2;                                  // counts so much

    // --- what only the level's flow knows
    std::function<bool()> inMissions;
    std::function<int()> missionDifficulty;
    std::function<int()> levelNumber;       // over all packs
    std::function<bool()> countsToAverage;  // shops and treasure hunts do not
    std::function<int()> highestHeroLevel;  // stronger heroes meet harder enemies

    int Difficulty() const { return difficulty_; }
    int GetMaxDifficulty() const;
    void SaveDifficulty(int difficulty);
    // For trying out: the enemies on the field change at once.
    void DebugSetDifficulty(int difficulty);

    void OnLevelFailed();

    void OnCreated() override;
    void OnStarted() override;

private:
    void OnGameplayStarted();
    void OnLevelEnd();
    void Recalculate(float averageLoss);
    float WeightedLoss(float healthEnd) const;

    int levelsPerAverage_ = 1;
    int difficulty_ = 0;
    bool disabled_ = false;
    float healthStart_ = 1;  // part of his health when play began
};

}  // namespace game
