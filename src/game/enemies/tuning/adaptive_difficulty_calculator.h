#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// How hard the enemies are: the row of their tables that a level uses. It grows when the player finishes
// levels nearly unhurt, and falls when he is hurt much or fails. A mission has a fixed difficulty of its own.
class AdaptiveDifficultyCalculator final : public Component {
public:
    static constexpr int kOrder = -90;  // loaded before any enemy asks
    static constexpr int kHighest = 11;

    int diffLossDeath = 3;  // steps down after a failed level
    // Average parts of the hero's health that a level costs.
    float lowestNormalLoss = 0.35f, highestNormalLoss = 0.65f;
    int diffLossOnDeltaHealthNormal = 1;  // steps down when levels cost more
    int diffGainNormal = 1;               // steps up when levels cost less
    float lowHealthValue = 0.3f;          // part of the hero's health; losses below it count more
    float lowHealthWeight = 2;            // factor on losses below lowHealthValue

    // --- what only the level's flow knows
    std::function<bool()> inMissions;
    std::function<int()> missionDifficulty;
    std::function<int()> levelNumber;       // over all packs
    std::function<bool()> countsToAverage;  // false for shops and treasure hunts
    std::function<int()> highestHeroLevel;  // stronger heroes meet harder enemies

    int Difficulty() const { return difficulty_; }
    int GetMaxDifficulty() const;
    void SaveDifficulty(int difficulty);
    // For the debug menu: the enemies of the running level change at once, too.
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
    float healthStart_ = 1;  // part of the hero's health when play began
};

}  // namespace game
