#include <map>

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/body/health_bar.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/mech/mech_enemy_behaviours.h"
#include "templates/enemies/parts/walker.h"
#include "templates/level_content/props/broken_pieces.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/mech/mech_mode.h"
#include "templates/modes/mech/mech_parts.h"
#include "templates/projectiles/enemy_projectiles.h"

// The machines that attack the mech on its course: drones keep pace with it and shoot, turrets stand still,
// and the red ones burn everything on the line of their laser.
namespace game {
namespace {
constexpr Color kShell = Color::Hex(0xeef2fb), kIron = Color::Hex(0x3f4a66), kRed = Color::Hex(0xff3b2f);
constexpr Color kOrange = Color::Hex(0xff9a2f);

struct Kind {
    PropModel (*model)();
    float height = 0;  // height of the machine's middle over the floor, in metres
    float hp = 6;
    MechEnemyShootingConfig rhythm;
    AudioPlace sound = AudioPlace::MechEnemyShot_Rifle;
    bool flies = false;
    bool burns = false;  // has a laser instead of a gun
    float damage = 1;
};

PropModel Drone(Color light) {
    PropModel drone;
    drone.Ball(kShell, {1, 0.62f, 1}, {0, -0.3f, 0}).Box(kIron, {0.3f, 0.24f, 0.6f}, {0, -0.3f, 0.4f});
    for (const float x : {-0.75f, 0.75f})
        for (const float z : {-0.4f, 0.4f})
            drone.Tube(kIron, 0.3f, 0.08f, {x, 0, z}).Box(kIron, {0.5f, 0.08f, 0.1f}, {x * 0.6f, -0.02f, z});
    return drone.Shining().Ball(light, {0.26f, 0.26f, 0.26f}, {0, -0.14f, 0.42f});
}
PropModel GunDrone() { return Drone(kOrange); }
PropModel LaserDrone() { return Drone(kRed); }

PropModel Turret(Color light) {
    PropModel turret;
    turret.Cone(kIron, 0.75f, 0.45f, 0.6f, {0, -0.9f, 0}).Box(kShell, {0.9f, 0.6f, 1}, {0, -0.3f, 0});
    for (const float side : {-0.24f, 0.24f}) turret.Tube(kIron, 0.09f, 0.8f, {side, 0, 0.4f}, {90, 0, 0});
    return turret.Shining().Box(light, {0.5f, 0.1f, 0.3f}, {0, 0.3f, 0.1f});
}
PropModel GunTurret() { return Turret(kOrange); }
PropModel LaserTurret() { return Turret(kRed); }

const std::map<std::string, Kind>& Kinds() {
    using enum AudioPlace;
    static const std::map<std::string, Kind> kinds = {
        {"drone", {GunDrone, 1.3f, 6, {0.35f, 2, 1.6f}, MechEnemyShot_Drone, true, false, 1}},
        {"laser_drone", {LaserDrone, 1.3f, 9, {0, 1, 2.4f}, MechEnemyShot_Laser, true, true, 2}},
        {"turret", {GunTurret, 0.9f, 12, {0.25f, 3, 1.5f}, MechEnemyShot_Rifle, false, false, 1}},
        {"laser_turret", {LaserTurret, 0.9f, 15, {0, 1, 2}, MechEnemyShot_Laser, false, true, 2}},
    };
    return kinds;
}

// --- the laser

SceneObject& AddLook(SceneObject& muzzle, const char* name, float width, Color color) {
    SceneObject& look = muzzle.AddChild(name);
    if (width <= 0) return look;
    static const Mesh beam = shapes::Box({1, 1, 1}).Move({0, 0, 0.5f});
    MeshRenderer& shown = AddLight(look, "Beam", beam, LightPaint(color));
    shown.Object().SetLocalScale({width, width * 0.4f, 1});
    return look;
}

MechEnemyShotBehaviour& AddLaser(SceneObject& body, float damage) {
    SceneObject& muzzle = body.AddChild("Laser");
    muzzle.SetLocalPosition({0, 0, 0.8f});
    SceneObject& idle = AddLook(muzzle, "Idle", 0, kRed);
    SceneObject& prewarm = AddLook(muzzle, "Prewarm", 0.05f, Color::Hex(0xff8a80));
    SceneObject& shot = AddLook(muzzle, "Shot", 0.34f, Color::Hex(0xff2f4e));
    MechEnemyLaserView& view = muzzle.AddComponent<MechEnemyLaserView>([&](MechEnemyLaserView& made) {
        made.Length = 16;
        made.lengthScaleRoots = {&prewarm, &shot};
        made.idleRoot = &idle;
        made.prewarmRoot = &prewarm;
        made.shotRoot = &shot;
    });
    return body.AddComponent<MechEnemyLaserShotBehaviour>([&](MechEnemyLaserShotBehaviour& laser) {
        laser.damage = damage;
        laser.prewarmDuration = 0.9f;
        laser.shotDuration = 0.25f;
        laser.laserView = &view;
    });
}

MechEnemyShotBehaviour& AddGun(SceneObject& body, float damage) {
    SceneObject& muzzle = body.AddChild("Muzzle");
    muzzle.SetLocalPosition({0, 0, 0.95f});
    return body.AddComponent<MechEnemyProjectileShotBehaviour>([&](MechEnemyProjectileShotBehaviour& gun) {
        gun.projectilePrefab = &kRobotBullet;
        gun.projectileAnchor = gun.muzzleFxAnchor = &muzzle;
        gun.projectileSpeed = 9;
        gun.damage = damage;
        gun.muzzleFxPrefab = &kMechMuzzleFlash;
    });
}

// --- the whole machine

MechEnemyMovement& AddMovement(SceneObject& object, SceneObject& body, bool flies, float drift) {
    if (flies)
        return object.AddComponent<MechEnemyDroneMovement>([&](MechEnemyDroneMovement& flight) {
            flight.moveRoot = &object;
            flight.moveSpeed = drift;
            flight.rotateRoot = &body;
        });
    return object.AddComponent<MechEnemyTurretMovement>([&](MechEnemyTurretMovement& turning) {
        turning.rotateRoot = &body;
        turning.rotationSpeed = 45;
    });
}

std::vector<Ref<MechEnemyBreakBehaviour>> AddBreaking(SceneObject& object, SceneObject& body) {
    SceneObject& pieces = AddPieces(object, *body.GetComponent<MeshRenderer>(), 7);
    pieces.SetLocalPosition(body.LocalPosition());
    return {&object.AddComponent<MechEnemyBreakFracture>([&](MechEnemyBreakFracture& fracture) {
                fracture.clearGo = &body;
                fracture.brokenGo = &pieces;
                fracture.impulse = 9;
            }),
            &object.AddComponent<MechEnemyBreakVfx>(
                [](MechEnemyBreakVfx& effect) { effect.breakFxPrefab = &kMechExplosion; })};
}

void Build(SceneObject& object, const Kind& kind, float drift) {
    SceneObject& body = AddPart(object, "Body", kind.model(), {0, kind.height, 0});
    Collider& solid = object.AddComponent<SphereCollider>([&](SphereCollider& sphere) {
        sphere.SetRadius(0.85f);
        sphere.SetCenter({0, kind.height, 0});
    });
    Collider& touch = object.AddComponent<SphereCollider>([&](SphereCollider& sphere) {
        sphere.SetRadius(1);
        sphere.SetCenter({0, kind.height, 0});
        sphere.SetTrigger(true);
    });
    object.AddComponent<Rigidbody>([](Rigidbody& made) { made.SetKinematic(true); });
    MechEnemyMovement& movement = AddMovement(object, body, kind.flies, drift);
    MechEnemyShotBehaviour& shooting = kind.burns ? AddLaser(body, kind.damage) : AddGun(body, kind.damage);
    const auto breaking = AddBreaking(object, body);
    HealthBar& bar = AddFloatingBar(object, kind.height + 1.1f, 1.4f);
    object.AddComponent<MechEnemy>([&](MechEnemy& enemy) {
        enemy.movement = &movement;
        enemy.ShootingConfig = kind.rhythm;
        enemy.InitialHp = kind.hp;
        enemy.HitBone = &body;
        enemy.HealthBar = &bar;
        enemy.ShotAudioPlace = kind.sound;
        enemy.breakBehaviours = breaking;
        enemy.colliders = {&solid, &touch};
        enemy.blinkRenderers = {body.GetComponent<MeshRenderer>()};
        enemy.shotBehaviours = {&shooting};
    });
}
}  // namespace

void AddMechEnemies(ThingCatalogue& catalogue) {
    catalogue.Add("mech_enemy", [](SceneObject& object, const ThingSettings& settings) {
        const auto kind = Kinds().find(settings.Text("kind", "drone"));
        if (kind == Kinds().end()) settings.Complain("kind", "drone, laser_drone, turret or laser_turret");
        Build(object, kind->second, settings.Number("speed", 0.8f));
    });
}

}  // namespace game
