#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// How hard the enemies are: the row of their tables that a level uses. It grows when levels cost the player
// little health, and falls when they cost much or he fails. A mission has a fixed difficulty of its own.
class AdaptiveDifficultyCalculator final : public Component {
public:
    static constexpr int kOrder = -90;  // the difficulty is loaded before any enemy asks for it
    static constexpr int kHighest = 11;

    int diffLossDeath = 3;  // steps down after a failed level
    // Fractions of the hero's health. The difficulty stays while levels cost, on average, between these two.
    float lowestNormalLoss = 0.35f, highestNormalLoss = 0.65f;
    int diffLossOnDeltaHealthNormal = 1;  // steps down when levels cost more
    int diffGainNormal = 1;               // steps up when levels cost less
    float lowHealthValue = 0.3f;          // fraction of the hero's health; losses below it count more
    float lowHealthWeight = 2;            // factor on losses below lowHealthValue

    // --- what only the level's flow knows
    std::function<bool()> inMissions;
    std::function<int()> missionDifficulty;
    std::function<int()> levelNumber;       // counted over all packs, from 0
    std::function<bool()> countsToAverage;  // false for shops and gem rushes
    std::function<int()> highestHeroLevel;  // the higher, the harder enemies may become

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
    float healthStart_ = 1;  // fraction of the hero's health when play began
};

}  // namespace game
