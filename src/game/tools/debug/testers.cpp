#include "game/tools/debug/testers.h"

#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/game_speed.h"
#include "game/base/text_ext.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/menu/advert_screen.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/chests/chest_screen.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"

namespace game {

// --- from level to level

void AutoContractTester::StartTest() {
    isTesting = true;
    stepsCounter = 0;
    Step();
}

void AutoContractTester::OnFrame() {
    if (!isTesting && Input::KeyHeld("Left Shift") && Input::KeyDown("J")) StartTest();
    // An advert pauses the game until it is closed, and during a test no player does that.
    if (!isTesting || !GameSpeed::IsPaused()) return;
    if (AdvertScreen* advert = World::Current().FindFirst<AdvertScreen>()) advert->closeButton->FakeClick();
}

void AutoContractTester::OnStarted() {
    constexpr float kDelay = 0.5f;  // seconds
    // When the test didn't load this level, the one before was won and has loaded it by itself. That counts
    // as a step, too.
    if (!std::exchange(isMoving_, false) && isTesting && ++stepsCounter > stepsAmount) isTesting = false;
    if (isTesting) SingletonTimer::AddTimer(kDelay, this, [this] { Step(); });
}

void AutoContractTester::Step() {
    constexpr float kFast = 10;
    GameSpeed::Set(kFast);
    startLevel_ = LevelManager::instance->GetLevelLinearIndex();
    if (IsLevelValid()) {
        CycleTestFunction();
    } else {
        MoveToNextScene();
    }
}

bool AutoContractTester::IsLevelValid() const {
    switch (movementMode) {
        case MovementMode::EachLevel:
            return true;
        case MovementMode::OnlyFirstFloors:
            return LevelManager::instance->CurrentLevelIndex() == 0;
        case MovementMode::OnlyBosses:
            return LevelManager::instance->IsLastLevel();
    }
    throw OutOfRangeError("movementMode");
}

void AutoContractTester::MoveToNextScene() {
    if (World::Current().SceneLoadPending()) return;  // the level loads the next one by itself
    LevelManager& levels = *LevelManager::instance;
    isMoving_ = true;
    if (++stepsCounter > stepsAmount) {
        isTesting = false;
        return levels.LoadLevel();
    }
    switch (movementMode) {
        case MovementMode::EachLevel:
            levels.LoadSavedData();  // a level that was won has saved the next place
            if (levels.GetLevelLinearIndex() != startLevel_) return levels.LoadLevel();
            return levels.DebugNextLevel();
        case MovementMode::OnlyFirstFloors:
            return levels.DebugNextContract();
        case MovementMode::OnlyBosses:
            return levels.DebugNextLastLevel();
    }
}

// --- the chests of bosses

const std::vector<Ref<UIButton>>& AutoTestBossRewards::ChooseClicks() const {
    constexpr int kLastOnboardingPack = 2;
    if (LevelManager::instance->CurrentPackIndex() <= kLastOnboardingPack) return onboardingRewardedClicks;
    return Random::Value() < chanceForRewarded ? rewardedClicks : noRewardedClicks;
}

Routine AutoTestBossRewards::Test() {
    constexpr float kUntilChests = 7, kBetweenClicks = 20;  // seconds of game time
    Character::instance->SetEnabled(true);
    GameModeController::instance->WinLevelDebug();
    co_await Seconds(kUntilChests);
    for (const Ref<UIButton>& button : ChooseClicks()) {
        if (button && button->Object().ActiveInHierarchy()) button->FakeClick();
        co_await Seconds(kBetweenClicks);
    }
    KeyValueStore::Shared().Flush();
    MoveToNextScene();
}

// --- the chests of towers

void TowerResultTester::OnStarted() {
    constexpr int kCycles = 50;
    Cycles = kCycles;
}

void TowerResultTester::OnFrame() {
    Component* const level = LevelFlowController::instance.Get();
    if (!level || level == level_.Get() || !UISystem::instance) return;
    level_ = level;
    OnLevelLoaded();
}

void TowerResultTester::OnLevelLoaded() {
    if (--Cycles < 0) return Destroy(Object());
    AtLastBoss = LevelManager::instance->IsLastLevel();
    if (AtLastBoss) {
        StartRoutine(Collect());
    } else {
        LevelManager::instance->DebugNextLevel();
    }
}

// Clicks all buttons that may lead on, whichever is shown now.
void TowerResultTester::TapChest(UIChestScreen& chest) {
    for (Button* key : {static_cast<Button*>(chest.openButton.Get()), chest.fullScreenButton.Get(),
                        static_cast<Button*>(chest.rewardSummaryView->claimButton.Get())})
        key->Click();
}

Routine TowerResultTester::Collect() {
    constexpr float kPatience = 6, kRoll = 4;  // seconds
    for (float waited = 0; !UISystem::IsOpened<UIChestScreen>(); waited += Time::Delta()) {
        if (waited > kPatience) co_return LevelManager::instance->DebugNextLevel();
        co_await NextTick();
    }
    for (bool rolled = false; UISystem::IsOpened<UIChestScreen>() && !rolled; co_await NextTick()) {
        if (UISystem::IsOpened<UIRewardRoulette>()) {
            UIRewardRoulette& wheel = UISystem::Get<UIRewardRoulette>();
            wheel.Roll();
            co_await Seconds(kRoll);
            wheel.Reroll();
            co_await Seconds(kRoll);
            rolled = true;
        } else {
            TapChest(UISystem::Get<UIChestScreen>());
        }
    }
    LevelManager::instance->DebugNextLastLevel();
}

// --- what the player is granted

void BossRewardLogger::OnCreated() {
    instance = this;
    Object().SetActive(isEnabled);
}

void BossRewardLogger::ShowLog(bool isActive) {
    isEnabled = isActive;
    if (instance) instance->Object().SetActive(isActive);
}

void BossRewardLogger::Log(const std::string& message, Color color) {
    constexpr float kNothing = 1e-10f;
    const bool isColored =
        color.r * color.r + color.g * color.g + color.b * color.b + color.a * color.a >= kNothing;
    log += (isColored ? "<color=#" + ToHex(color) + ">" + message + "</color>" : message) + "\n";
    if (instance) instance->UpdateText(log);
}

}  // namespace game
