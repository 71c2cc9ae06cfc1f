#include "game/core/play/flat_heights.h"
#include "game/enemies/bosses/robot_attacks.h"
#include "game/enemies/bosses/robot_boss.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
namespace {

// Rings that spread from the robot during the seconds before its explosion.
Ref<ParticleSystem> AddCountdown(SceneObject& enemy, float seconds, float radius) {
    constexpr int kRings = 4;
    SceneObject& rings = enemy.AddChild("Countdown");
    rings.SetLocalPosition({0, flat::kLight, 0});
    return &rings.AddComponent<ParticleSystem>([&](ParticleSystem& ring) {
        ring.playsWhenEnabled = false;
        ring.duration = seconds;
        for (int i = 0; i < kRings; ++i) ring.bursts.push_back({seconds * static_cast<float>(i) / kRings, 1});
        MakeRing(ring, 2 * radius, 0.5f, Color::Hex(0xff3b2f));
    });
}

// The red robot throws grenades. When the hero is near, it makes an explosion around itself instead.
void BuildRobotRed(SceneObject& enemy) {
    RobotHands hands = AddRobot<RedRobotBossFsm>(
        enemy, "robot_red", RobotLook("red robot", Color::Hex(0xe03a34), Color::Hex(0x8c2226)),
        arms::MortarTube());
    AddRobotAttack<RedGrenadeBossAttackFSM>(enemy, hands, [&](RedGrenadeBossAttackFSM& attack) {
        attack.grenadeProjectile = &kBossGrenade;
        attack.explodeParticles = &kExplosionEffect;
        attack.fxCircle = AddCountdown(enemy, attack.explodeStartDelay, attack.explodeDistance);
    });
}

}  // namespace

const EnemyKind kRedRobot{{"robot_red", &BuildRobotRed}, "robot_red"};

}  // namespace game
