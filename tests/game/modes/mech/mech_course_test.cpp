#include "game/modes/mech/mech_course.h"

#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"
#include "game/modes/mech/mech_enemies_controller.h"
#include "game/modes/mech/mech_enemy.h"
#include "game/modes/mech/mech_enemy_behaviours.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/modes/mech/mech_movement.h"
#include "support/furnished_floor.h"
#include "templates/modes/mech/mech_parts.h"

namespace game {
namespace {

// Counts the shots of an enemy.
class ShotCounter final : public MechEnemyShotBehaviour {
public:
    int shots = 0;

    void Init() override {}
    void PrepareUpdate() override {}
    void PrepareShot(float) override {}
    void Shot(const MechEnemyShotRequest&) override { ++shots; }
};

// The hero stands where the course begins.
class MechCourse : public FurnishedFloor {
protected:
    MechCourse() {
        Put("mech_course", -kForward * 6.0f);
        PutHero(kZero);
    }
    const MechShootingStart& Course() const { return *world.FindFirst<MechShootingStart>(); }
    MechEnemy& AddMachine(const char* kind, Vec3 place) {
        return Put<MechEnemy>("mech_enemy", place, nlohmann::json{{"kind", kind}, {"speed", 0}}.dump());
    }
    std::unique_ptr<MechEnemiesController> WakeMachines() {
        auto machines = std::make_unique<MechEnemiesController>(Mover(), kMechImpact, config, Course(),
                                                                *UnitsManager::instance);
        machines->Init();
        machines->Run();
        return machines;
    }

    const MechHijackConfig config{.MoveSpeed = 6,
                                  .MoveExtent = 5,
                                  .EnemiesUpdateStartDistance = 20,
                                  .EnemiesUpdateStopDistance = -3,
                                  .EnemiesShootMinDistance = 4};
};

TEST_F(MechCourse, AMachineLooksAtTheMechWhenItIsNearAndShootsWhenItIsNotTooNear) {
    const struct {
        const char* what;
        Vec3 place;
        bool looks, shoots;
    } machines[] = {
        {"far ahead", {0, 0, 20.5f}, false, false},      {"ahead", {3, 0, 19}, true, true},
        {"before its feet", {2, 0, 3}, true, false},     {"passed", {4.5f, 0, -2.5f}, true, true},
        {"left behind", {4.5f, 0, -3.5f}, false, false}, {"beside the road", {7.5f, 0, 10}, true, false},
        {"far beside it", {11.5f, 0, 10}, false, false},
    };
    for (const auto& machine : machines) {
        const TableRow row(machine.what);
        MechEnemy& turret = AddMachine("turret", machine.place);
        ShotCounter& gun = turret.Object().AddComponent<ShotCounter>();
        turret.shotBehaviours = {&gun};
        turret.HitBone->SetRotation(Yaw(33));
        const auto controller = WakeMachines();
        Pass(turret.ShootingConfig.BatchInterval + 0.1f);
        EXPECT_EQ(Angle(turret.HitBone->Forward(), -machine.place) < 5, machine.looks);
        EXPECT_EQ(gun.shots > 0, machine.shoots);
        controller->Stop();
    }
}

TEST_F(MechCourse, AMachineBreaksWhenItHasTakenAllItCan) {
    MechEnemy& machine = AddMachine("drone", {0, 0, 30});
    const auto controller = WakeMachines();
    ITarget& target = *machine.GetComponent<MechEnemyTarget>();
    const auto isWhole = [&] { return machine.colliders.front()->Enabled(); };
    for (const float damage : {machine.InitialHp - 1, 0.0f, 1.0f}) {
        EXPECT_TRUE(isWhole());
        EXPECT_TRUE(target.IsTargetable());
        target.GetHit(HitType::Projectile, &machine, damage, kForward);
        world.Tick(2);
    }
    EXPECT_FALSE(isWhole());
    EXPECT_FALSE(target.IsTargetable());
    controller->Stop();
}

TEST_F(MechCourse, ALaserReachesSoFarAndThroughWalls) {
    const struct {
        const char* what;
        float distance;
        bool behindWall, burns;
    } situations[] = {
        {"at its end", 15.5f, false, true},
        {"past its end", 18, false, false},
        {"behind a wall", 8, true, true},
    };
    MechEnemy& laser = AddMachine("laser_turret", kZero);
    for (const auto& situation : situations) {
        const TableRow row(situation.what);
        if (situation.behindWall) AddBox({0, 0, 4}, {4, 5, 0.2f}, layers::kWalls[0]);
        PutHero(kForward * situation.distance);
        Pass(0.1f);
        const float before = Stats().Health();
        laser.Shoot(UnitRole::Player);
        EXPECT_EQ(Stats().Health() < before, situation.burns);
        Stats().AddHealthArmor(100, 0);
        Pass(1);
    }
}

TEST_F(MechCourse, ALaserWarnsBeforeItBurnsAndGoesOutAfterIt) {
    MechEnemy& machine = AddMachine("laser_turret", {0, 0, 10});
    const MechEnemyLaserView& laser = *machine.Object().GetComponentInChildren<MechEnemyLaserView>(true);
    const auto controller = WakeMachines();
    const struct {
        const char* what;
        float seconds;
        bool warns, burns;
    } moments[] = {{"it waits", 1, false, false},
                   {"it aims", 0.9f, true, false},
                   {"it shoots", 0.2f, false, true},
                   {"it waits again", 0.4f, false, false},
                   {"and aims again", 1.1f, true, false}};
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.what);
        Pass(moment.seconds);
        EXPECT_EQ(laser.prewarmRoot->ActiveInHierarchy(), moment.warns);
        EXPECT_EQ(laser.shotRoot->ActiveInHierarchy(), moment.burns);
    }
    controller->Stop();
}

TEST_F(MechCourse, AFingerDragsTheMechAsideAndNoFartherThanTheRoadIsWide) {
    Pass(1);  // until the camera stands still
    MechShootingMouseMoveMovement finger(Mover().Object(), config, Course(),
                                         *CameraController2::instance->cameraObj);
    const struct {
        const char* what;
        Vec2 way;  // in screen widths
        float least, most;
    } drags[] = {
        {"ahead", {0, 0.2f}, -0.01f, 0.01f},
        {"a little to the right", {0.1f, 0}, 0.3f, 3},
        {"far to the right", {3, 0}, 5, 5},
        {"far to the left", {-5, 0}, -5, -5},
    };
    for (const auto& drag : drags) {
        SCOPED_TRACE(drag.what);
        finger.MouseMovePlayer(kThumb, kThumb + drag.way * kScreen.x);
        EXPECT_GE(hero.Position().x, drag.least - 0.001f);
        EXPECT_LE(hero.Position().x, drag.most + 0.001f);
        EXPECT_NEAR(hero.Position().z, 0, 0.01f);
    }
}

}  // namespace
}  // namespace game
