#pragma once
#include <string>
#include <vector>

#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class UIButton;
class UIChestScreen;

// An automatic test that goes from level to level and calls CycleTestFunction in them. Shift and J start it;
// it goes on through the loads of levels until it has made `stepsAmount` steps.
class AutoContractTester : public Component {
public:
    enum class MovementMode { EachLevel = 0, OnlyFirstFloors = 1, OnlyBosses = 2 };

    static inline int stepsAmount = 100;
    static inline MovementMode movementMode = MovementMode::EachLevel;
    static inline int stepsCounter = 0;
    static inline bool isTesting = false;

    void StartTest();
    // Called in each level that `movementMode` selects; must end with MoveToNextScene().
    virtual void CycleTestFunction() = 0;

    void OnStarted() override;
    void OnFrame() override;

protected:
    void MoveToNextScene();

private:
    void Step();
    bool IsLevelValid() const;

    int startLevel_ = 0;                   // the level's number over all contracts
    static inline bool isMoving_ = false;  // the test itself has begun to load the next level
};

// Wins each level and clicks through the chests of its boss.
class AutoTestBossRewards final : public AutoContractTester {
public:
    std::vector<Ref<UIButton>> onboardingRewardedClicks, noRewardedClicks, rewardedClicks;
    float chanceForRewarded = 0;

    void CycleTestFunction() override { StartRoutine(Test()); }

private:
    Routine Test();
    const std::vector<Ref<UIButton>>& ChooseClicks() const;
};

// Goes to the last level of each contract or tower, and takes what its chests and wheels hold.
class TowerResultTester final : public Component {
public:
    int Cycles = 0;           // scenes until the test stops
    bool AtLastBoss = false;  // the current level is the last of its contract or tower

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnLevelLoaded();
    Routine Collect();
    static void TapChest(UIChestScreen& chest);

    Ref<Component> level_;  // the latest level that OnLevelLoaded was called for
};

// Lists all rewards that the player is granted, over everything else on the screen.
class BossRewardLogger final : public Component {
public:
    static inline Ref<BossRewardLogger> instance;
    static inline std::string log;
    static inline bool isEnabled = false;

    Ref<Text> textField;

    static void ShowLog(bool isActive);
    static void Log(const std::string& message, Color color);
    void UpdateText(const std::string& text) { textField->text = text; }

    void OnCreated() override;
};

}  // namespace game
