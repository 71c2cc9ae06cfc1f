#include "game/events/icebase/icebase_flow.h"

#include "engine/canvas/text.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/icebase/level_counter.h"
#include "game/level/flow/game_mode.h"
#include "support/begun_contract.h"

namespace game {
namespace {

// A player whom the frozen base is open to, in the middle of a contract.
class IceBaseChain : public BegunContract {
protected:
    IceBaseChain() {
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2030) / 3 / 14));
        IceBaseEventFlow::SetPack(pack_);
    }

    ~IceBaseChain() override {
        TrustedClock::FollowRealTime();
        IceBaseEventFlow::iceBaseFlowPack = nullptr;
    }

    bool InChain() { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; }
    int Passed() { return IceBaseFlowState::instance->PassedLevelCount.Value(); }

    void Begin() {
        Start();
        ASSERT_TRUE(PassUntil([&] { return InCoreLoop(); }));
        run_ = Run();
        ASSERT_EQ(run_[2], "katana");
    }
    void Enter() {
        IceBaseEventFlow::instance->EnterCurrentLevel();
        Game().Tick();
        ASSERT_TRUE(PassUntil([&] { return InChain(); }));
        EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
        EXPECT_EQ(HostagesState::instance->Amount.Value(), 0);
        const IceBaseLevelCounter* counter = Game().FindFirst<IceBaseLevelCounter>();
        ASSERT_TRUE(counter) << "he sees how far he is";
        EXPECT_TRUE(counter->label->text.ends_with(" " + std::to_string(Passed() + 1) + "/" +
                                                   std::to_string(pack_.GetLevelCount(0))))
            << counter->label->text;
    }

    const IceBaseFlowPack pack_ = IceBaseFlowPack::Read(
        R"({"chains": [{"levels": [{"scene": "ice_base/frozen_1", "mode": "Frozen"},
                                   {"scene": "ice_base/mech_1", "mode": "MechHijack"}]}]})",
        "test");
};

TEST_F(IceBaseChain, ARunWaitsForWhoWinsALevel) {
    Begin();
    Enter();
    const Ref<LevelFlowController> level = LevelFlowController::instance;
    GameMode::EventStartGameplay();
    GameMode::EventEndGameplay();
    EXPECT_EQ(Passed(), 1) << "what is won is saved at once";
    GameMode::EventCompleteLevel();
    ASSERT_TRUE(PassUntil([&] { return !level; }));
    ExpectHomeWithTheRun();
    EXPECT_EQ(Passed(), 1);
}

TEST_F(IceBaseChain, ARunWaitsForWhoDiesTriesAgainAndLeaves) {
    Begin();
    Enter();
    Die();
    UIEventDeathScreen& screen = UISystem::Get<UIEventDeathScreen>();
    const int cards = *LiveEvents::Get(EventType::IceBase).PlayCards();
    const Ref<LevelFlowController> level = LevelFlowController::instance;
    Tap(screen.retryButton->Object());
    Tap(screen.retryButton->Object());
    Tap(screen.exitButton->Object());
    ASSERT_TRUE(PassUntil([&] { return !level && InChain(); }));
    EXPECT_EQ(*LiveEvents::Get(EventType::IceBase).PlayCards(), cards - 1) << "one try costs one card";
    EXPECT_EQ(IceBaseFlowState::instance->SameLevelStartCount.Value(), 2);
    Die();
    TapKey("Escape");
    ExpectHomeWithTheRun();
    EXPECT_EQ(Passed(), 0);
}

TEST_F(IceBaseChain, ARunWaitsForWhoseGameWasKilled) {
    Begin();
    Enter();
    KillAndStart();
    ExpectHomeWithTheRun();
    Enter();
    Die();
    KillAndStart();
    ExpectHomeWithTheRun();
    EXPECT_EQ(Passed(), 0);
    Enter();
    GameMode::EventStartGameplay();
    GameMode::EventEndGameplay();
    Game().Tick();
    KillAndStart();
    ExpectHomeWithTheRun();
    EXPECT_EQ(Passed(), 1);
    EXPECT_EQ(IceBaseFlowState::instance->SameLevelStartCount.Value(), 0) << "the next one is new to him";
}

TEST_F(IceBaseChain, ALevelGoesOnWhenTheEventEnds) {
    Begin();
    Enter();
    EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(1));
    Pass(3);
    EXPECT_FALSE(IceBaseEventState::instance->IsEventRunning());
    EXPECT_TRUE(InChain());
    EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(1));
    Pass(3);
    EXPECT_EQ(IceBaseEventState::instance->StartedEventCount(), 2);
    const Ref<LevelFlowController> level = LevelFlowController::instance;
    GameMode::EventStartGameplay();
    GameMode::EventEndGameplay();
    GameMode::EventCompleteLevel();
    ASSERT_TRUE(PassUntil([&] { return !level; }));
    ExpectHomeWithTheRun();
    EXPECT_EQ(Passed(), 0) << "a level of the last chain is none of this one";
}

// Whoever dies in a level of the previous chain and tries again is in the new one.
TEST_F(IceBaseChain, AnotherTryAfterTheEventBeganAnewIsTheFirstLevel) {
    Begin();
    IceBaseFlowState::instance->PassedLevelCount.SetValue(1);
    IceBaseEventFlow::instance->LoadSavedData();
    Enter();
    EXPECT_EQ(Game().ActiveScene().Path(), "ice_base/mech_1");
    for (int phase = 0; phase < 2; ++phase)
        EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(0));
    ASSERT_EQ(IceBaseEventState::instance->StartedEventCount(), 2);
    Enter();
    EXPECT_EQ(Game().ActiveScene().Path(), "ice_base/frozen_1");
}

TEST_F(IceBaseChain, WhatWasWonAndNotSeenComesBeforeTheNextChain) {
    Begin();
    IceBaseFlowState::instance->PassedLevelCount.SetValue(2);
    int rewards = 0;
    Tracked watcher;
    RewardManager::EventRewardReceived.Add(&watcher, [&](const Reward&) { ++rewards; });
    for (int phase = 0; phase < 2; ++phase)
        EventControllerHub::Get(EventType::IceBase).SetTimerRemaining(std::chrono::seconds(0));
    EXPECT_EQ(IceBaseEventState::instance->StartedEventCount(), 2);
    EXPECT_EQ(rewards, 2);
    EXPECT_EQ(Passed(), 0);
}

}  // namespace
}  // namespace game
