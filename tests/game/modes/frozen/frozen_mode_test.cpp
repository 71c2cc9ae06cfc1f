#include "game/modes/frozen/frozen_mode.h"

#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/targeting.h"
#include "game/modes/frozen/boss_door.h"
#include "game/modes/frozen/box_frozen.h"
#include "game/modes/frozen/coffee.h"
#include "game/modes/frozen/frozen_door_controller.h"
#include "game/modes/frozen/snow_storm.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/world/marker_factory.h"
#include "support/fair_player.h"
#include "support/frozen_goal.h"
#include "support/played_game.h"

namespace game {
namespace {

class FrozenLevel : public PlayedGame {
protected:
    void Enter(const std::string& level = "frozen_1") { Start("ice_base/" + level); }
    bool EnterAndPlay() {
        Enter();
        return SteerIntoPlay();
    }
    static GameModeFrozen& Mode() {
        return *dynamic_cast<GameModeFrozen*>(LevelFlowController::instance->Mode());
    }
    static ElectricBossDoor& Door() { return *Find<ElectricBossDoor>().front(); }
    static PlayerStatsHandler& Hero() { return *PlayerStatsHandler::instance; }
    static void Kill(BoxFrozen& box) {
        box.robotBoss->GetHit(HitType::UnreflectableDirect, &Hero(), 1000, kUp);
    }
    static void Break(BoxFrozen& box) { box.GetHit(HitType::Melee, &Hero(), 1, kForward); }
};

class EachFrozenLevel : public FrozenLevel, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Levels, EachFrozenLevel, testing::Values("frozen_1", "frozen_2"));

TEST_P(EachFrozenLevel, AFairPlayerWarmsHimselfBeatsTheRobotsAndLeaves) {
    const char* const level = GetParam();
    int won = 0;
    for (const uint64_t seed : {1, 2, 3}) {
        Random::Seed(seed);
        Enter(level);
        FairPlayer player(seed);
        int played = 0;
        const bool over = PassUntil(
            [&] {
                if (!InLevel() || !Character::instance) return false;
                if (Hero().Dead()) return true;
                played += Playing();
                if (played > 0 && !Playing()) return true;
                if (PassMenuAndShop()) return false;
                Follow(player.Play(FrozenGoal().value_or(NextGoal())));
                return false;
            },
            400);
        EXPECT_TRUE(over) << level << " with seed " << seed << ": stuck at " << HeroPlace().x << " "
                          << HeroPlace().z;
        won += over && !Hero().Dead();
        End();
    }
    EXPECT_GE(won, 1) << level;
}

TEST_F(FrozenLevel, EachRobotTakesOneLockAlongAndTheLastOpensTheWay) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    std::vector<BoxFrozen*> guarded;
    for (BoxFrozen* box : Find<BoxFrozen>())
        if (box->HasBoss()) guarded.push_back(box);
    ASSERT_EQ(guarded.size(), 2u);
    EXPECT_EQ(Door().ActiveLocks(), 2);
    EXPECT_FALSE(LevelEndNode::instance->IsOpen());

    Break(*guarded[0]);
    Break(*guarded[0]);  // as when two pellets hit the box in the same physics step
    Pass(4);
    EXPECT_GT(guarded[0]->robotBoss->Object().LocalScale().x, 1) << "he comes out whole";
    Kill(*guarded[0]);
    EXPECT_TRUE(PassUntil([] { return !Gameplay::going; })) << "the camera shows what happens";
    EXPECT_TRUE(PassUntil([] { return Door().ActiveLocks() == 1; }));
    EXPECT_TRUE(PassUntil([] { return Gameplay::going && Character::instance->Enabled(); }));
    EXPECT_FALSE(Door().IsOpened());

    Break(*guarded[1]);
    Pass(4);
    Kill(*guarded[1]);
    EXPECT_TRUE(PassUntil([] { return LevelEndNode::instance->IsOpen(); }));
    EXPECT_TRUE(Door().IsOpened());
    EXPECT_EQ(Door().ActiveLocks(), 0);
}

TEST_F(FrozenLevel, ALockGoesAlsoWhileTheCameraShowsSomethingElse) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    for (BoxFrozen* box : Find<BoxFrozen>())
        if (box->HasBoss()) Break(*box);
    Pass(4);
    for (BoxFrozen* box : Find<BoxFrozen>())
        if (box->HasBoss()) Kill(*box);
    EXPECT_TRUE(PassUntil([] { return LevelEndNode::instance->IsOpen(); }));
    EXPECT_TRUE(PassUntil([] { return Gameplay::going && Character::instance->Enabled(); }));
}

TEST_F(FrozenLevel, ABoxIsATargetOnceItIsThere) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    const BoxFrozen& box = *Find<BoxFrozen>().front();
    const auto isTarget = [&] {
        return std::ranges::any_of(EnemyCollection::AllTargetables(),
                                   [&](const auto& unit) { return unit == &box; });
    };
    EXPECT_FALSE(isTarget());
    const Vec3 place = box.Object().Position();
    ASSERT_TRUE(WalkTo({place.x, place.z}, 3));
    EXPECT_TRUE(PassUntil(isTarget));
}

TEST_F(FrozenLevel, AMarkerLeadsToTheNearestBoxUntilHeSeesIt) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    const auto& icon = UIMarkerFactory::instance->config->GetIcon(UIMarkerIcon::IceBox);
    const auto isLed = [&] {
        return std::ranges::any_of(Find<UIMarker>(), [&](const UIMarker* marker) {
            return marker->icon->sprite == icon && marker->canvasGroup->Object().ActiveSelf();
        });
    };
    for (const BoxFrozen* box : Find<BoxFrozen>())
        for (const float away : {20.0f, 2.0f}) {
            Character::instance->Body().Teleport(SetY(box->Object().Position(), 0) - kRight * away);
            EXPECT_TRUE(PassUntil([&] { return isLed() == (away > 2); }, 8)) << away;
        }
}

TEST_F(FrozenLevel, ARobotStandsFirmUntilItWakesAndThenLooksForWhoWokeIt) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    const std::vector<BoxFrozen*> boxes = Find<BoxFrozen>();
    BoxFrozen& box = **std::ranges::find_if(boxes, &BoxFrozen::HasBoss);
    Break(box);
    Pass(1.5f);  // until the robot has landed
    const RobotBossFsm& robot = *box.robotBoss;
    const Vec3 place = robot.Position();
    Character::instance->Body().Teleport(place - robot.Object().Forward() * 1.2f);
    for (int tick = 0; tick < 90; ++tick) {
        Steer(robot.Object().Forward());
        Game().Tick();
    }
    LetGo();
    EXPECT_LT(glm::distance(robot.Position(), place), 0.1f);
    EXPECT_TRUE(PassUntil([&] { return robot.GetTargeting()->HasTarget(); }, 5));
}

// An explosion may reach the robot before he has landed.
TEST_F(FrozenLevel, ARobotWhoFallsOnHisWayOutTakesHisLockAlong) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    for (BoxFrozen* box : Find<BoxFrozen>()) {
        if (!box->HasBoss()) continue;
        Break(*box);
        Pass(0.5f);
        Kill(*box);
        Pass(10);
    }
    EXPECT_EQ(Door().ActiveLocks(), 0);
    EXPECT_TRUE(LevelEndNode::instance->IsOpen());
}

TEST_F(FrozenLevel, TheColdKillsWhoStandsStillAndARevivedHeroIsWarmAgain) {
    ASSERT_TRUE(EnterAndPlay());
    LetGo();
    Pass(50);
    EXPECT_NEAR(Mode().Temperature(), 0.47f, 0.05f);
    EXPECT_EQ(Hero().HealthPercentage(), 1);
    ASSERT_TRUE(PassUntil([] { return Hero().HealthPercentage() < 1; }, 60));
    EXPECT_FLOAT_EQ(Mode().Temperature(), 0);
    ASSERT_TRUE(PassUntil([] { return Hero().Dead() && Hero().Health() <= 0; }));
    Pass(0.2f);
    Hero().Revive();
    EXPECT_FLOAT_EQ(Mode().Temperature(), 0.49f);
    EXPECT_TRUE(Character::instance->Enabled());
    Pass(10);
    EXPECT_NEAR(Mode().Temperature(), 0.39f, 0.02f) << "the cold goes on, and no faster than before";
}

TEST_F(FrozenLevel, CoffeeWarmsAndHealsHimAndABeatenRobotOnlyWarmsHim) {
    ASSERT_TRUE(EnterAndPlay());
    LetGo();
    Pass(45);
    const BoxFrozen& box = *Find<BoxFrozen>().front();
    const struct {
        const char* what;
        const Event<>& event;
        float warmer, healthier;
    } cases[] = {{"a robot", box.RobotDied, 0.2f, 0}, {"a coffee", box.CoffeePicked, 0.2f, 0.2f}};
    for (const auto& happened : cases) {
        SCOPED_TRACE(happened.what);
        Hero().AddHealthArmor(-1, 0);
        const float temperature = Mode().Temperature(), health = Hero().Health();
        happened.event();
        EXPECT_NEAR(Mode().Temperature() - temperature, happened.warmer, 0.001f);
        EXPECT_NEAR(Hero().Health() - health, happened.healthier, 0.001f);
    }
    Hero().Death(kUp, true);
    Pass(0.2f);
    Hero().Revive();
    EXPECT_GT(Mode().Temperature(), 0.9f) << "he was warm, and comes back warmer than who froze to death";
}

TEST_F(FrozenLevel, WhoIsUsedToTheColdFreezesMoreSlowly) {
    const auto coldAfterAWhile = [&](const std::string& who) {
        KeyValueStore::Shared().Set("G_SelectedOutfit", who);
        KeyValueStore::Shared().Set("G_Outfit_" + who, 1);
        EXPECT_TRUE(EnterAndPlay());
        LetGo();
        Pass(40);
        const float cold = 1 - Mode().Temperature();
        End();
        return cold;
    };
    const float usual = coldAfterAWhile("outfit_default");
    EXPECT_GT(usual, 0.2f);
    EXPECT_LT(coldAfterAWhile("outfit_snowy"), 0.9f * usual);
}

TEST_F(FrozenLevel, WhoStandsBeforeTheLockedDoorIsToldWhatOpensIt) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    const SceneObject& words = UIConnector::GetGameMenu()->flyingParent->Object();
    Pass(6);
    EXPECT_TRUE(words.Children().empty());
    Character::instance->Body().Teleport(SetY(Door().Object().Position() - kForward * 2.0f, HeroPlace().y));
    Pass(0.5f);
    EXPECT_FALSE(words.Children().empty());
}

TEST_F(FrozenLevel, TheStormBlowsWhereThereIsNoRoof) {
    ASSERT_TRUE(EnterAndPlay());
    ProtectHero();
    LetGo();
    const ParticleSystem& snow = *Game().FindFirst<IceBaseSnowStorm>()->ps;
    const Vec3 inside = HeroPlace();
    for (const bool open : {true, false, true}) {
        Character::instance->Body().Teleport(
            open ? SetY(Find<BoxArea>().front()->Object().Position(), inside.y) : inside);
        Pass(10);  // until the last flake has gone
        EXPECT_EQ(snow.IsPlaying(), open);
    }
}

TEST_F(FrozenLevel, NoShotHurtsHimWhileTheCameraIsAwayAndWhoDiesGetsNoControlsBack) {
    ASSERT_TRUE(EnterAndPlay());
    LetGo();
    BoxFrozen* box = Find<BoxFrozen>().front();
    box->BoxAppeared(*box);
    ASSERT_FALSE(Gameplay::going);
    Hero().GetHit(HitType::Indirect, nullptr, 1000, kZero);
    EXPECT_EQ(Hero().HealthPercentage(), 1);
    Hero().Death(kZero, true);
    Pass(5);
    EXPECT_FALSE(Character::instance->Enabled());
    EXPECT_TRUE(Hero().Dead());
}

// The door of the room opens only when the robot is dead, so the hero must not be revived outside.
TEST_F(FrozenLevel, WhoeverARobotKillsInItsRoomComesBackToItThere) {
    for (const char* const life : {"perk_extralife", "perk_imposter"}) {
        Enter();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById(life), false, true);
        ASSERT_TRUE(SteerIntoPlay());
        ProtectHero();
        const auto boxes = Find<BoxFrozen>();
        BoxFrozen& box = **std::ranges::find_if(boxes, &BoxFrozen::HasBoss);
        const Vec3 middle = box.Object().Position();
        ASSERT_TRUE(WalkTo({middle.x, middle.z}, 2));
        if (!box.IsBroken()) Break(box);
        Pass(5);
        Hero().Death(kZero, true);
        ASSERT_TRUE(PassUntil([] { return !Hero().Dead(); }));
        EXPECT_TRUE(WalkTo({middle.x, middle.z}, 2)) << life;
        End();
    }
}

TEST_F(FrozenLevel, CanBeLeftAtAnyMoment) {
    for (const float seconds : {0.5f, 3.5f, 9.0f}) {
        Enter();
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        Pass(seconds);
        Game().LoadScene("ice_base/mech_1");
        Pass(1);
        End();
    }
    ASSERT_TRUE(EnterAndPlay());
    for (BoxFrozen* box : Find<BoxFrozen>()) Break(*box);
    Pass(1);
    Game().LoadScene("ice_base/mech_1");
    Pass(1);
}

}  // namespace
}  // namespace game
