#include <gmock/gmock.h>

#include "engine/animation/animator.h"
#include "engine/data/files.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/physics/rigidbody.h"
#include "game/base/math_ext.h"
#include "game/character/character_animations.h"
#include "game/character/key_on_character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/look/loose_part.h"
#include "game/core/units/units_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/devices/alert_camera.h"
#include "game/level_content/devices/device_rooms.h"
#include "game/level_content/devices/electric_floor_trap.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/devices/patrol_logic.h"
#include "game/level_content/hazards/smoke_platforms.h"
#include "game/level_content/hazards/toxic.h"
#include "game/level_content/hazards/zombie_doors.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/level_content/props/doors.h"
#include "game/level_content/props/explosive_barrel.h"
#include "game/level_content/props/props_script.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "support/level_check.h"
#include "templates/boot/things.h"

namespace game {
namespace {

TEST_F(DeviceRooms, KeepTheRulesOfLevels) {
    AddAllThings(ThingCatalogue::Shared());
    for (const auto& file : std::filesystem::directory_iterator(ContentFile("levels/device_rooms"))) {
        World world;
        EXPECT_THAT(FaultsOf(LevelLayout::Load("device_rooms/" + file.path().stem().string())),
                    testing::IsEmpty());
    }
}

TEST_F(DeviceRooms, ALaserHurtsCallsTheAlarmAndIsSwitchedOffByAButton) {
    Enter("laser");
    ASSERT_TRUE(WalkTo({5, 9.5f}));
    const float before = Health();
    ASSERT_TRUE(WalkTo({5, 10.5f}));
    Pass(0.3f);
    EXPECT_LT(Health(), before);
    EXPECT_TRUE(AlertEnabler::IsEnabled());
    const float after = Health();
    ASSERT_TRUE(WalkTo({2, 6.5f}));
    Pass(1);
    EXPECT_FALSE(Game().FindFirst<LasersTrap>()->IsActive());
    EXPECT_TRUE(WalkToTheExit());
    EXPECT_EQ(Health(), after);
}

TEST_F(DeviceRooms, NobodySlipsPastALaserAlongTheWall) {
    for (const float side : {-1.0f, 1.0f}) {
        Enter("laser");
        ASSERT_TRUE(WalkTo({5 + side * 0.6f, 9.3f}));
        const float before = Health();
        EXPECT_TRUE(PassUntil([&] {
            Steer({side * 0.2f, 0, 1});
            return HeroPlace().z > 11.5f;
        }));
        EXPECT_LT(Health(), before) << "side " << side;
        LetGo();
    }
}

TEST_F(DeviceRooms, ALiveFloorIsCrossedWhileItRests) {
    Enter("live_floor");
    ASSERT_TRUE(WalkTo({5, 8}));
    ElectricFloorTrap& floor = *Game().FindFirst<ElectricFloorTrap>();
    ASSERT_TRUE(PassUntil([&] { return floor.IsLive(); }));
    const float before = Health();
    ASSERT_TRUE(PassUntil([&] { return !floor.IsLive(); }));
    EXPECT_TRUE(WalkToTheExit());
    EXPECT_EQ(Health(), before);
}

TEST_F(DeviceRooms, ATurretShootsUntilAButtonCutsItsPower) {
    Enter("turret");
    ASSERT_TRUE(WalkTo({5, 9.5f}));
    const float before = Health();
    Pass(1.5f);
    EXPECT_LT(Health(), before);
    ASSERT_TRUE(WalkTo({2, 5}));
    Pass(1);
    const float after = Health();
    EXPECT_TRUE(WalkToTheExit());
    EXPECT_EQ(Health(), after);
}

TEST_F(DeviceRooms, AFanBlowsTheHeroBackUntilItStops) {
    Enter("fan");
    ASSERT_TRUE(WalkTo({2, 5}));  // onto the button
    Pass(1);
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(DeviceRooms, AMovingBlockLetsWhoWaitsPass) {
    Enter("moving_block");
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(DeviceRooms, ASwingingBlockLeavesRoomAtItsEnds) {
    Enter("moving_block");
    ASSERT_TRUE(WalkTo({1.45f, 9.5f}));
    const Vec3 place = HeroPlace();
    Pass(9);  // the block swings there and back again
    EXPECT_LT(glm::distance(HeroPlace(), place), 0.2f);
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(DeviceRooms, WhoFindsHisWayGoesRoundABlock) {
    Enter("moving_block");
    ASSERT_TRUE(WalkTo({2, 5}));  // onto the button
    Pass(1);
    const SceneObject& block = Find<PatrolLogic>().front()->Object();
    SceneObject& hunter = Game().ActiveScene().Create("hunter");
    hunter.SetPosition(block.Position() - 2.5f * kForward);
    const Vec3 goal = block.Position() + 2.5f * kForward;
    hunter.AddComponent<NavigationAgent>().SetDestination(goal);
    const auto arrives = [&] {
        EXPECT_GT(glm::distance(hunter.Position(), block.Position()), 0.5f);
        return glm::distance(hunter.Position(), goal) < 0.2f;
    };
    EXPECT_TRUE(PassUntil(arrives, 5));
}

TEST_F(DeviceRooms, AKeyOpensItsDoorAndIsUsedUp) {
    Enter("key");
    ASSERT_TRUE(WalkTo({5, 9}));
    Pass(1);
    EXPECT_FALSE(Find<KeyDoor>().front()->Opened());
    EXPECT_TRUE(WalkToTheExit());
    EXPECT_FALSE(KeyOnCharacter::instance->HasKey());
}

TEST_F(DeviceRooms, AnExitWithoutPowerWaitsForTheButton) {
    Enter("power");
    ASSERT_TRUE(WalkTo({5, 14}));
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());
    ASSERT_TRUE(WalkTo({2, 8}));
    Pass(1);
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(DeviceRooms, AHatchThrowsTheHeroOutOfItsPartner) {
    Enter("hatch");
    WalkTo({7.5f, 5.5f}, 0.45f);
    ASSERT_TRUE(PassUntil([] { return HeroPlace().z > 11; }, 3.5f));
    EXPECT_FALSE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance))
        << "nobody can aim at him on the way";
    Pass(2);
    EXPECT_TRUE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance));
    EXPECT_NEAR(HeroPlace().z, 14.3f, 0.4f);
    EXPECT_NEAR(HeroPlace().y, 0, 0.1f);
    EXPECT_TRUE(Character::instance->Animations().Animator().IsInState("Run")) << "he glides on in mid-air";
    EXPECT_TRUE(WalkToTheExit());
}

TEST_F(DeviceRooms, AHatchTakesWhoStoodOnItBeforeItOpenedAgain) {
    Enter("hatch");
    WalkTo({7.5f, 5.5f}, 0.45f);
    ASSERT_TRUE(PassUntil([] { return Playing() && HeroPlace().z > 14; }, 3.5f));
    Pass(0.3f);
    ASSERT_TRUE(WalkTo({2.5f, 12.5f}, 0.3f));
    EXPECT_TRUE(PassUntil([] { return HeroPlace().z < 7; }, 3.5f));
}

TEST_F(DeviceRooms, AHatchDoesNotThrowBackWhoComesOutOfIt) {
    Enter("hatch");
    WalkTo({7.5f, 5.5f}, 0.45f);
    ASSERT_TRUE(PassUntil([] { return Playing() && HeroPlace().z > 14; }, 3.5f));
    Character::instance->Object().SetPosition({7.5f, 0, 5.5f});  // before the other hatch works again
    Pass(3);
    EXPECT_NEAR(HeroPlace().z, 14.3f, 0.4f);
}

TEST_F(DeviceRooms, WhoDiesInAHatchIsRevivedWhole) {
    Enter("hatch");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    const LoosePart& cape = Character::instance->Object().AddChild("Cape").AddComponent<LoosePart>();
    WalkTo({7.5f, 5.5f}, 0.45f);
    ASSERT_TRUE(PassUntil([] { return HeroPlace().z > 11; }, 3.5f));
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_extralife"), true, false);
    PlayerStatsHandler::instance->GetHit(HitType::Instant, nullptr, 1000, kZero);
    ASSERT_TRUE(PlayerStatsHandler::instance->Dead());
    ASSERT_TRUE(PassUntil([] { return !PlayerStatsHandler::instance->Dead(); }, 7));
    Pass(0.1f);
    EXPECT_TRUE(cape.Enabled()) << "it hangs stiff";
    EXPECT_NEAR(Character::instance->Object().LocalScale().x, 1, 0.01f);
    EXPECT_TRUE(UnitsManager::instance->Contains(*PlayerTargetUnit::instance));
    ASSERT_TRUE(WalkTo({2.5f, 12.5f}, 0.3f));
    EXPECT_TRUE(PassUntil([] { return HeroPlace().z < 7; }, 3.5f)) << "the way back is open";
}

TEST_F(DeviceRooms, PoisonWearsOffStackByStack) {
    Enter("poison");
    ASSERT_TRUE(WalkTo({5, 10}));
    Pass(0.2f);
    const float before = Health();
    ASSERT_TRUE(WalkTo({5, 13}));
    Pass(4);
    EXPECT_NEAR(before - Health(), 3 * 0.5f, 0.01f) << "four stacks hurt three times";
    Pass(1);
    EXPECT_FALSE(Character::instance->GetComponent<CharacterBuffHost>()->ContainsBuff("buff_toxic"));
}

TEST_F(DeviceRooms, SmokeHidesTheHeroAndShowsHimWhoStandsInIt) {
    Enter("smoke");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    EnemyFSM& guard = *EnemyCollection::AllEnemies().front();
    guard.SetEnabled(false);  // the guard stands where the test puts him
    ASSERT_TRUE(WalkTo({5, 9.5f}));
    Pass(0.1f);
    EXPECT_FALSE(PlayerTargetUnit::instance->IsTargetable());
    guard.Object().SetPosition({5.5f, 0, 10});
    Pass(0.2f);
    EXPECT_TRUE(guard.InSmoke());
    EXPECT_TRUE(SmokeCover::IsVisibleInSmoke(guard));
    ASSERT_TRUE(WalkTo({5, 5}));
    Pass(0.1f);
    EXPECT_FALSE(SmokeCover::IsVisibleInSmoke(guard));
    EXPECT_TRUE(PlayerTargetUnit::instance->IsTargetable());
    guard.Object().SetPosition({2, 0, 14});
    Pass(0.2f);
    EXPECT_FALSE(guard.InSmoke());
}

TEST_F(DeviceRooms, WhoShootsAtTheHeroLosesHimInSmoke) {
    Enter("smoke");
    ASSERT_TRUE(WalkTo({5, 5}));
    const ConeTargeting& eyes = *EnemyCollection::AllEnemies().front()->GetComponent<ConeTargeting>();
    Character::instance->Object().SetPosition({5, 0, 11.5f});
    ASSERT_TRUE(PassUntil([&] { return eyes.HasTarget(); }, 0.7f));
    Character::instance->Object().SetPosition({5, 0, 10});
    Pass(0.1f);
    EXPECT_FALSE(eyes.HasTarget());
}

TEST_F(DeviceRooms, ACameraThatSeesTheHeroWakesWhatSleeps) {
    Enter("zombies");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    Pass(0.5f);
    EXPECT_TRUE(EnemyCollection::AllEnemies().empty());
    ASSERT_TRUE(WalkTo({5, 8.5f}));
    ASSERT_TRUE(PassUntil([] { return AlertEnabler::IsEnabled(); }, 10)) << "its circle comes by";
    Pass(1.5f);
    EXPECT_TRUE(Game().FindFirst<ElectricDoor>()->IsOpened());
    EXPECT_TRUE(Game().FindFirst<ZombieCage>()->IsOpened());
    EXPECT_EQ(EnemyCollection::AllEnemies().size(), 3u);
}

TEST_F(DeviceRooms, TheHeroStaysOutsideAZombiesCage) {
    Enter("zombies");
    ASSERT_TRUE(WalkTo({4, 5}));
    const ZombieFSM& zombie = *Game().FindFirst<ZombieCage>()->zombieFsm;
    const Vec3 asleep = zombie.Object().Position();
    for (int tick = 0; tick < 90; ++tick) {
        Steer({-1, 0, 0});
        Pass(Time::kTick);
    }
    LetGo();
    EXPECT_GT(HeroPlace().x, 2.75f);
    EXPECT_NEAR(glm::distance(zombie.Object().Position(), asleep), 0, 0.05f);
    ASSERT_TRUE(WalkTo({8, 5}));
    AlertEnabler::instance->Alert(HeroPlace());
    EXPECT_TRUE(PassUntil([&] { return glm::distance(zombie.Object().Position(), asleep) > 1.5f; }, 8))
        << "it comes out at him";
}

TEST_F(DeviceRooms, ACameraReportsACorpseOnce) {
    Enter("camera");
    ASSERT_TRUE(WalkTo({5, 5}));
    const AlertCamera& camera = *Game().FindFirst<AlertCamera>();
    EnemyFSM& guard = *EnemyCollection::AllEnemies().front();
    guard.Object().SetPosition({5, 0, 9.5f});
    guard.GetHit(HitType::Instant, nullptr, 100, kForward);
    ASSERT_TRUE(PassUntil([&] { return camera.IsAggroed(); }, 5)) << "its circle comes by";
    Pass(camera.alertDelay + 0.1f);
    EXPECT_TRUE(AlertEnabler::IsEnabled());
    Pass(camera.alertCorpse + 0.1f);
    EXPECT_FALSE(PassUntil([&] { return camera.IsAggroed(); }, 8));
}

TEST_F(DeviceRooms, ACameraLetsGoOfACorpseThatItFindsRightAfterTheHero) {
    Enter("camera");
    ASSERT_TRUE(WalkTo({5, 8.5f}));
    const AlertCamera& camera = *Game().FindFirst<AlertCamera>();
    ASSERT_TRUE(PassUntil([&] { return camera.IsAggroed(); }, 8)) << "its circle comes by";
    Pass(camera.alertDelay + 0.1f);
    EnemyFSM& guard = *EnemyCollection::AllEnemies().front();
    guard.Object().SetPosition(SetY(camera.visionCircle->Object().Position(), 0));
    guard.GetHit(HitType::Instant, nullptr, 100, kZero);
    // In one tick of five the camera looks for no corpses. It would calm down if the hero left just then.
    if (Time::Tick() % 5 == 4) Pass(Time::kTick);
    Character::instance->Object().SetPosition({5, 0, 4});
    Pass(0.1f);
    EXPECT_TRUE(camera.IsAggroed());
    Pass(camera.alertCorpse + 0.2f);
    EXPECT_FALSE(camera.IsAggroed());
}

TEST_F(DeviceRooms, ABarrelTakesAlongWhatStandsAroundItAndTheNextOneALittleLater) {
    Enter("props");
    ASSERT_TRUE(WalkTo({8, 4}));
    const std::vector<ExplosiveBarrel*> barrels = Game().FindAll<ExplosiveBarrel>();
    const Ref<ExplosiveBarrel> second = barrels[1];
    barrels[0]->GetHit(HitType::Melee, nullptr, 0, kZero);
    EXPECT_TRUE(barrels[0]->Broken());
    Pass(0.1f);
    EXPECT_FALSE(second->Broken());
    for (const SceneObject* piece : barrels[0]->brokenParent->Children())
        EXPECT_GT(piece->GetComponent<Rigidbody>()->Velocity().y, 0.5f) << "it stands there as if whole";
    EXPECT_GT(glm::length(second->GetComponent<Rigidbody>()->Velocity()), 0.5f) << "it was pushed away";
    Pass(0.3f);
    EXPECT_TRUE(second->Broken());
    for (const BreakableWall* shelf : Game().FindAll<BreakableWall>(true)) EXPECT_TRUE(shelf->Broken());
    Pass(9);
    for (Rigidbody* body : Game().FindAll<Rigidbody>()) EXPECT_NE(body->Object().Name(), "piece");
}

TEST_F(DeviceRooms, APushedBarrelSlidesAndDoesNotTopple) {
    Enter("powder");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    Rigidbody& barrel = *Game().FindFirst<ExplosiveBarrel>()->GetComponent<Rigidbody>();
    const Vec3 place = barrel.Object().Position();
    barrel.AddImpulseAt(kForward * 200.0f, place + kUp);
    Pass(1);
    EXPECT_GT(barrel.Object().Position().z, place.z + 0.3f);
    EXPECT_GT(barrel.Object().Up().y, 0.99f);
}

TEST_F(DeviceRooms, TheHeroStrikesABarrelOnlyWhenAnEnemyStandsBesideIt) {
    Enter("powder");
    ASSERT_TRUE(WalkTo({3.4f, 6}));
    Pass(1);
    const std::vector<ExplosiveBarrel*> barrels = Game().FindAll<ExplosiveBarrel>();
    const Ref<ExplosiveBarrel> lonely = barrels[0], beside = barrels[1];
    EXPECT_FALSE(lonely->Broken());
    const Ref<EnemyFSM> guard = Game().FindFirst<EnemyFSM>();
    ASSERT_TRUE(WalkTo({6.8f, 10.5f}));
    EXPECT_TRUE(PassUntil([&] { return !guard || guard->Died(); }, 2));
    EXPECT_TRUE(beside->Broken());
    EXPECT_FALSE(lonely->Broken());
}

TEST_F(DeviceRooms, WhatLiesAboutIsPaidOnce) {
    Enter("props");
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    int collected = 0;
    Tracked watcher;
    CollectableItem::EventCollected.Add(&watcher, [&](RewardType, int) { ++collected; });
    const int gems = CurrencyManager::instance->GetCurrency(RewardType::Gems);
    const std::vector<CollectableItem*> items = Game().FindAll<CollectableItem>();
    const auto lying = std::count_if(items.begin(), items.end(), [](auto* item) { return item->amount > 0; });
    items.front()->Collect();
    items.front()->Collect();
    ASSERT_TRUE(WalkTo({3, 5}));
    Pass(2);
    EXPECT_EQ(collected, lying);
    EXPECT_EQ(CurrencyManager::instance->GetCurrency(RewardType::Gems), gems) << "they would lie there again";
    ASSERT_TRUE(WalkToTheExit());
    EXPECT_EQ(CurrencyManager::instance->GetCurrency(RewardType::Gems), gems + 5);
}

TEST_F(DeviceRooms, TheHeroRunsThroughPlantsAndShotsThroughGlass) {
    Enter("props");
    ASSERT_TRUE(WalkTo({5, 4}));
    PropsScript& plant = *Game().FindFirst<PropsScript>();
    ASSERT_TRUE(PassUntil(
        [&] {
            Steer(Vec3{2, 0, 12} - HeroPlace());
            return plant.Broken();
        },
        10));
    LetGo();
    PropsScript& desk = *Game().FindAll<PropsScript>().back();
    BreakablesUtil::RayBreak({7.5f, 0.5f, 8}, kForward, 8, masks::kUnlessIgnored, BreakSource::FromShooting,
                             1);
    EXPECT_TRUE(desk.Broken());
    EXPECT_FALSE(Game().FindFirst<BreakableWall>()->Broken()) << "a shelf gives way to explosions alone";
}

}  // namespace
}  // namespace game
