#include <set>

#include "game/base/shared_values.h"
#include "game/character/joystick.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/level/flow/mini_boss_mode.h"
#include "game/menu/shop_button.h"
#include "game/offers/shop_window.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/results/event_death_screen.h"
#include "game/widgets/ad_button.h"
#include "support/tower_test.h"
#include "support/way_on.h"

namespace game {
namespace {

// The contract that a player has begun waits for him, whatever he does in the event.
class TowerRun : public TowerTest {
protected:
    void EnterFirstFloor() {
        Begin();
        run_ = Run();
        ASSERT_EQ(run_[2], "katana");
        EnterHub();
        EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
        EXPECT_EQ(HostagesState::instance->Amount.Value(), 0);
        EnterFloor();
    }
    // Both are counted from 0.
    void EnterFloorOf(int tower, int floor) {
        Begin();
        for (PrefsWrapperInt* reached : {&Saved().CurrentLevelIndex, &Saved().CurrentUnlockedLevelIndex,
                                         &Saved().CurrentRewardLevelIndex})
            reached->SetValue(floor);
        Saved().CurrentPackIndex.SetValue(tower);
        Saved().TowerIntroShown.SetValue(true);
        TeslaEventFlow::instance->LoadSavedData();
        EnterHub();
        EnterFloor();
    }
    // The player comes back when the event is over, and the next has not begun.
    void MissTheEnd() {
        KeyValueStore::Shared().Flush();
        const float days = RemoteConfigInitter::TeslaEventConfig->DurationInDays;
        MoveClock(std::chrono::minutes(static_cast<int>(days * 24 * 60) + 60));
        KillAndStart();
    }
    // Goes from the contract to the hub, chooses the hero there and comes back.
    void ComeHomeAs(HeroType hero) {
        EnterHub();
        HeroManager::instance->Select(hero);
        LiveEvent::Get(EventType::Tesla).Exit();
        ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    }
};

TEST_F(TowerRun, WaitsForWhoDiesTriesAgainAndLeaves) {
    EnterFirstFloor();
    ASSERT_TRUE(SteerIntoPlay());
    PlayerStatsHandler::instance->GetHit(HitType::Indirect, nullptr, 1, kZero);
    Die();
    const Ref<LevelFlowController> first = LevelFlowController::instance;
    Tap(UISystem::Get<UIEventDeathScreen>().retryButton->Object());
    ASSERT_TRUE(PassUntil([&] { return !first && OnFloor(); }));
    EXPECT_EQ(PlayerStatsHandler::instance->HealthPercentage(), 1);
    Die();
    Tap(UISystem::Get<UIEventDeathScreen>().exitButton->Object());
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
    LiveEvent::Get(EventType::Tesla).Exit();
    ExpectHomeWithTheRun();
}

TEST_F(TowerRun, WhoComesBackAsAnotherHasHisOwnThings) {
    Begin();
    for (int star = 0; star < 10; ++star) HeroManager::instance->IncreaseLevel(HeroType::outfit_imposter);
    HeroManager::instance->Select(HeroType::outfit_imposter);
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_freeze"), true, true);
    PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    hero.AddHealthArmor(hero.HealthMax() / 2 - hero.Health(), 0);
    hero.SaveHealthArmor();
    EnterHub();
    // A star of this hero gives him the perk that was bought.
    HeroManager::instance->IncreaseLevel(HeroType::outfit_snowy);
    HeroManager::instance->Select(HeroType::outfit_snowy);
    HeroManager::instance->Select(HeroType::outfit_agirl);
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    LiveEvent::Get(EventType::Tesla).Exit();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    std::set<std::string> his;
    for (const PlayerItem* item : PlayerInventory::instance->GetTakenItems()) his.insert(item->id);
    EXPECT_EQ(his, (std::set<std::string>{"weapon_agentpistols", "perk_freeze"}));
    EXPECT_NEAR(PlayerStatsHandler::instance->HealthPercentage(), 0.5f, 0.01f);
}

TEST_F(TowerRun, WaitsForWhoGoesFromTheHubToTheIceBase) {
    Begin();
    run_ = Run();
    EnterHub();
    PlayerInventoryItemsState::instance->CurrentWeapon.SetValue("ak47");
    IceBaseEventFlow::instance->EnterCurrentLevel();
    ASSERT_TRUE(PassUntil([] { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; }));
    IceBaseEventFlow::instance->ExitIceBaseLevel();
    Game().Tick();
    ExpectHomeWithTheRun();
}

// No menu of a floor leads to a mission, so the test starts one itself.
TEST_F(TowerRun, WaitsForWhoGoesFromAFloorToAMission) {
    EnterFirstFloor();
    const HeroType hero = HeroManager::GetSelected();
    PlayerInventoryItemsState::instance->CurrentWeapon.SetValue("ak47");
    Missions::EventMissionEntered({.TargetHero = HeroType::outfit_agirl});
    ASSERT_TRUE(PassUntil([] { return InLevel() && MissionFlow::IsAtMissions(); }));
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
    MissionFlow::instance->RestartContractOnDeath();
    Game().Tick();
    ExpectHomeWithTheRun();
    EXPECT_EQ(HeroManager::GetSelected(), hero);
}

// The weapon belongs to a hero who is not chosen at the moment.
TEST_F(TowerRun, WaitsWithTheWeaponThatAHeroKeeps) {
    Begin();
    const HeroType goo = HeroType::outfit_blackgoo;
    for (int star = 0; star < 8; ++star) HeroManager::instance->IncreaseLevel(goo);
    HeroManager::instance->Select(goo);
    const PlayerItem* weapon = ItemsCatalogue().GetItemById("weapon_rpg_blackgoo");
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(weapon->id), true, true);
    HeroManager::instance->Select(kFirstHero);
    EnterHub();
    HeroManager::instance->Select(goo);
    EXPECT_NE(PlayerInventory::instance->CurrentWeapon(), weapon) << "a floor is begun with empty hands";
    HeroManager::instance->Select(kFirstHero);
    EnterFloor();
    Die();
    Tap(UISystem::Get<UIEventDeathScreen>().exitButton->Object());
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    LiveEvent::Get(EventType::Tesla).Exit();
    ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
    EXPECT_EQ(HeroManager::instance->GetStoredItem(goo), weapon);

    ComeHomeAs(goo);
    EXPECT_EQ(PlayerInventory::instance->CurrentWeapon(), weapon);
    ComeHomeAs(kFirstHero);
    HeroManager::instance->Select(HeroType::outfit_agirl);
    HeroManager::instance->Select(goo);
    EXPECT_EQ(PlayerInventory::instance->CurrentWeapon(), weapon);
}

TEST_F(TowerRun, WhoBecomesAnotherBeforeHisContractBeginsIsUnhurt) {
    Begin();
    PlayerInventory::ClearPrefs();  // as when the contract before it ends
    for (int star = 0; star < 20; ++star) HeroManager::instance->IncreaseLevel(HeroType::outfit_blackgoo);
    ComeHomeAs(HeroType::outfit_blackgoo);
    EXPECT_FLOAT_EQ(PlayerStatsHandler::instance->HealthPercentage(), 1);
}

TEST_F(TowerRun, WaitsForWhoIsInterruptedOnAFloor) {
    EnterFirstFloor();
    KillAndStart();
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    LiveEvent::Get(EventType::Tesla).Exit();
    ExpectHomeWithTheRun();
}

// The fourth floor of the second tower is only a shop.
TEST_F(TowerRun, WhatHeBuysOnAFloorThatOnlySellsIsForTheNextOne) {
    EnterFloorOf(1, 2);
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("weapon_pistol"), false, true);
    WinFloor();
    EnterFloor();
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
    PlayerStatsHandler::instance->AddHealthArmor(0, 2);
    PlayerStatsHandler::instance->SaveHealthArmor();
    KeyValueStore::Shared().Flush();
    KillAndStart();  // the player has paid, and is sent back to the hub
    ASSERT_TRUE(PassUntil([] { return InHub(); }));
    EnterFloor();
    WinFloor();
    ASSERT_TRUE(WaitForOpenFloor());
    KillAndStart();
    EnterFloor();
    EXPECT_EQ(PlayerStatsHandler::instance->Armor(), 2);
    WinFloor();
    ASSERT_TRUE(WaitForOpenFloor());
    EXPECT_EQ(PlayerInventoryItemsState::instance->CurrentWeapon.Value(), "");
    EXPECT_EQ(PlayerStatsHandler::instance->Armor(), 0);
}

TEST_F(TowerRun, WhoIsBeatenAboveAShopHasHisSecondLivesAgain) {
    EnterFloorOf(2, 5);
    CharacterState& hero = *CharacterState::instance;
    hero.ReviveUsed.SetValue(true);
    hero.ImposterReviveUsed.SetValue(true);
    Die();
    Tap(UISystem::Get<UIEventDeathScreen>().exitButton->Object());
    EnterFloor();
    EXPECT_FALSE(hero.ReviveUsed.Value());
    EXPECT_FALSE(hero.ImposterReviveUsed.Value());
}

// After a shop, play begins without a touch of the stick, and the zombies come at once.
TEST_F(TowerRun, StrikesBackAtZombiesBeforeHeIsSteered) {
    for (const auto& [tower, floor] : {std::pair(1, 1), std::pair(2, 2)}) {
        EnterFloorOf(tower, floor);
        ASSERT_TRUE(PassUntil([&] {
            if (OnFloor()) PassMenuAndShop();
            return Playing();
        }));
        SharedValues::kills.SetValue(0);
        EXPECT_TRUE(PassUntil([] { return SharedValues::kills.Value() > 0; })) << tower;
        End();
        BeginAnew();
    }
}

// The death of a mini boss books the floor, but the hero still has to walk to the exit.
TEST_F(TowerRun, WhoPlaysOnAfterTheFloorIsBookedKeepsTheStick) {
    EnterFirstFloor();
    ASSERT_TRUE(SteerIntoPlay());
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTower);
    UISystem::BuildAndShow<UIGemsPopup>();
    Pass(1);
    UISystem::Hide<UIGemsPopup>();
    Pass(1);
    EXPECT_TRUE(Joystick::instance->Object().ActiveSelf());
}

TEST_F(TowerRun, WhoDiesAfterTheFloorIsBookedHasHisSecondLife) {
    EnterFirstFloor();
    ASSERT_TRUE(SteerIntoPlay());
    LetGo();
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_extralife"), true, true);
    GameModeMiniBoss::EventMiniBossDeath();
    Pass(1);
    PlayerStatsHandler::instance->Death(kZero, true);
    EXPECT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 8));
    EXPECT_FALSE(UISystem::IsOpened<UIRevivePopup>()) << "he is asked to pay for another";
}

TEST_F(TowerRun, WhoDiesAfterTheFloorIsBookedFindsItsRewardInTheHub) {
    EnterFirstFloor();
    const int cards = *LiveEvents::Get(EventType::Tesla).PlayCards();
    GameModeMiniBoss::EventMiniBossDeath();
    Die();
    Tap(UISystem::Get<UIEventDeathScreen>().retryButton->Object());
    ASSERT_TRUE(PassUntil([] { return InHub() && tower::TowerController::instance; }));
    ASSERT_TRUE(WaitForOpenFloor());
    EXPECT_GT(Owned(RewardType::Tags), 0);
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 1);
    EXPECT_EQ(*LiveEvents::Get(EventType::Tesla).PlayCards(), cards);
}

// The floor is played to its end. Then the hub is closed, and the player is given what he has earned.
TEST_F(TowerRun, EndOfTheEventSendsHimHome) {
    EnterFirstFloor();
    EventControllerHub::Get(EventType::Tesla).SetTimerRemaining(std::chrono::seconds(1));
    Pass(2);
    EXPECT_TRUE(OnFloor());
    ASSERT_EQ(Owned(RewardType::Tags), 0);
    const int tokens = Owned(RewardType::Tokens);
    WinFloor();
    ExpectHomeWithTheRun();
    EXPECT_GT(Owned(RewardType::Tags), 0);
    EXPECT_GT(Owned(RewardType::Tokens), tokens) << "from the floor's chest";
    EXPECT_FALSE(Saved().NeedGiveReward.Value());
    EXPECT_FALSE(TeslaEventState::instance->IsEventRunning());
    TeslaEventFlow::instance->ExitFromTower();  // outside the tower there is nothing to leave
    EXPECT_EQ(Run(), run_);
}

// The player leaves while the cabin is about to take him up.
TEST_F(TowerRun, WhoLeavesRightAfterAChestTakesNothingOfTheContractForTheTowers) {
    Begin();
    Saved().TowerIntroShown.SetValue(true);
    for (int ticks = 0; ticks < Time::kTicksPerSecond / 2; ++ticks) {
        SCOPED_TRACE(ticks);
        for (PrefsWrapperInt* reached : {&Saved().CurrentLevelIndex, &Saved().CurrentRewardLevelIndex})
            reached->SetValue(1);
        Saved().CurrentUnlockedLevelIndex.SetValue(0);
        Saved().NeedGiveReward.SetValue(true);
        TeslaEventFlow::instance->LoadSavedData();
        EnterHub();
        ASSERT_TRUE(PassUntil([] { return UISystem::IsOpened<UIChestScreen>(); }));
        ASSERT_TRUE(PassUntil([&] {
            if (Time::Tick() % 20 == 0) TapThroughChest();
            return UISystem::IsOpened<UIMainMenu>();
        }));
        Game().Tick(ticks);
        LiveEvent::Get(EventType::Tesla).Exit();
        ASSERT_TRUE(PassUntil([] { return InCoreLoop(); }));
        EXPECT_LE(Saved().CurrentUnlockedLevelIndex.Value(), 1);
    }
}

// The machine sleeps for weeks in the middle of a floor.
TEST_F(TowerRun, AFloorThatOutlivesItsEventIsNoneOfTheNextOne) {
    Begin();
    Saved().CurrentLevelIndex.SetValue(2);
    Saved().TowerIntroShown.SetValue(true);
    TeslaEventFlow::instance->LoadSavedData();
    EnterHub();
    EnterFloor();
    MoveClock(std::chrono::hours(24 * 40));
    Pass(2);
    ASSERT_EQ(TeslaEventState::instance->StartedEventCount(), 2);
    WinFloor();
    ASSERT_TRUE(PassUntil([] { return InHub() && tower::TowerController::instance; }));
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
    EXPECT_TRUE(WaitForOpenFloor());
}

TEST_F(TowerRun, NothingElseOpensWhileAChestFliesToHim) {
    EnterFirstFloor();
    WinFloor();
    tapsTheWayOn = false;
    ASSERT_TRUE(PassUntil([&] {
        const auto* shop = InHub() ? Game().FindFirst<UIPurchasesShopButton>() : nullptr;
        if (shop && Time::Tick() % 10 == 0) Tap(shop->Object());
        return UISystem::instance && (UISystem::IsOpened<UIChestScreen>() || UISystem::IsOpened<UIShop>());
    }));
    EXPECT_FALSE(UISystem::IsOpened<UIShop>());
}

// The machine sleeps for weeks, and wakes over the chest of a floor.
TEST_F(TowerRun, ACycleThatBeginsOverAChestLeadsToItsFirstFloor) {
    EnterFirstFloor();
    WinFloor();
    ASSERT_TRUE(PassUntil([&] { return InHub() && UISystem::IsOpened<UIChestScreen>(); }));
    Pass(1);
    MoveClock(std::chrono::hours(24 * 40));
    ASSERT_TRUE(PassUntil([] { return TeslaEventState::instance->StartedEventCount() == 2; }));
    ASSERT_TRUE(WaitForOpenFloor());
    EXPECT_EQ(Saved().CurrentLevelIndex.Value(), 0);
    EnterFloor();
}

// The event ends over the chest of a floor, while the player watches an advert to have it twice or is only
// about to take it.
TEST_F(TowerRun, EndOfTheEventOverAChestSendsHimHome) {
    for (const bool watches : {false, true}) {
        SCOPED_TRACE(watches);
        EnterFirstFloor();
        WinFloor();
        const auto twice = [] {
            return UISystem::Get<UIChestScreen>().rewardSummaryView->claimMultiplyAdButton.Get();
        };
        ASSERT_TRUE(PassUntil([&] {
            if (!InHub() || !UISystem::IsOpened<UIChestScreen>()) return false;
            if (twice()->CanBeClicked() && IsInSight(*twice())) return true;
            if (Time::Tick() % 20 == 0) TapThroughChest();
            return false;
        }));
        EventControllerHub::Get(EventType::Tesla).SetTimerRemaining(std::chrono::seconds(1));
        if (watches) Tap(twice()->Object());
        Pass(3);
        ASSERT_TRUE(PassUntil([&] {
            if (const UIButton* way = Time::Tick() % 20 == 0 ? WayOn() : nullptr) Tap(way->Object());
            return InLevel() && CurrentFlow() == LevelFlowType::Core;
        }));
        EXPECT_FALSE(TeslaEventState::instance->IsEventRunning());
        EventControllerHub::Get(EventType::Tesla).SetTimerRemaining(std::chrono::seconds(1));
        Pass(3);
    }
}

// The hero's last shards lie in the battle pass, and the event ends while the player is away.
TEST_F(TowerRun, TheEventsHeroComesAlsoWithPrizesThatWereNotTaken) {
    Begin();
    const HeroType hero = EventHeroes::Get().GetHeroType(EventType::Tesla);
    const int shards = EventHeroes::Get().GetNextLevelShards(EventType::Tesla);
    CurrencyManager::instance->ChangeShardsAmount(hero, shards - 1, "test");
    CurrencyManager::instance->ChangeAmount(RewardType::Tags, 20, "test");
    ASSERT_FALSE(HeroManager::instance->IsUnlocked(hero));
    MissTheEnd();
    const auto isShown = [] { return UISystem::instance && UISystem::IsOpened<UIHeroMenu>(); };
    ASSERT_TRUE(PassUntil([&] { return isShown() || InCoreLoop(); }));
    EXPECT_TRUE(HeroManager::instance->IsUnlocked(hero));
    EXPECT_TRUE(isShown()) << "he was never seen before";
}

TEST_F(TowerRun, EndOfTheEventWhileHeWasAwaySendsHimHome) {
    Begin();
    run_ = Run();
    EnterHub();
    MissTheEnd();
    ExpectHomeWithTheRun();
}

}  // namespace
}  // namespace game
