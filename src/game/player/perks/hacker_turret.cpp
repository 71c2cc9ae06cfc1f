#include "game/player/perks/hacker_turret.h"

#include <algorithm>

#include "engine/render/material.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {
namespace {
constexpr float kReach = 1.2f;  // factor on shootDistance
constexpr float kSway = 30;     // degrees to each side

float YawOf(const SceneObject& object) { return YawAlong({object.Forward().x, object.Forward().z}); }
}  // namespace

void HackerTurretAI::OnCreated() {
    turretMaterial->SetFloat("_DissolveValue", 1);
    centralAngle_ = YawOf(Object());
}

void HackerTurretAI::OnFrame() {
    timer_ += Time::Delta();
    existTimer_ += Time::Delta();
    if (mode_ != Mode::Disappear && existTimer_ > existTime) SwitchTo(Mode::Disappear);
    switch (mode_) {
        case Mode::Appear:
            turretMaterial->SetFloat("_DissolveValue", 1 - Clamp01(timer_ / spawnTime));
            if (timer_ >= spawnTime) SwitchTo(Mode::Idle);
            break;
        case Mode::Idle:
            Idle();
            break;
        case Mode::Attacking:
            Attack();
            break;
        case Mode::Disappear:
            turretMaterial->SetFloat("_DissolveValue", Clamp01(timer_ / despawnTime));
            if (timer_ >= despawnTime) Destroy(Object());
            break;
    }
}

void HackerTurretAI::SwitchTo(Mode mode) {
    mode_ = mode;
    timer_ = rotationTimer_ = 0;
    if (mode == Mode::Idle) centralAngle_ = YawOf(Object());
}

std::vector<EnemyFSM*> HackerTurretAI::EnemiesInReach() const {
    std::vector<EnemyFSM*> enemies =
        EnemyCollection::instance->GetEnemies(Object().Position(), shootDistance * kReach, true, true);
    std::erase_if(enemies,
                  [](const EnemyFSM* enemy) { return EnemyCollection::instance->IsAlmostKilled(*enemy); });
    return enemies;
}

void HackerTurretAI::Idle() {
    rotationTimer_ += Time::Delta();  // the turret turns to and fro in two seconds
    Object().SetRotation(Yaw(centralAngle_ + kSway * std::sin(kPi * rotationTimer_)));
    if (timer_ < searchTime) return;
    timer_ = 0;
    const std::vector<EnemyFSM*> enemies = EnemiesInReach();
    if (enemies.empty()) return;
    currentTarget_ = enemies.front();
    SwitchTo(Mode::Attacking);
}

void HackerTurretAI::Attack() {
    const std::vector<EnemyFSM*> enemies = EnemiesInReach();
    if (!currentTarget_ || std::ranges::find(enemies, currentTarget_.Get()) == enemies.end()) {
        currentTarget_ = nullptr;
        return SwitchTo(Mode::Idle);
    }
    const Vec3 way = currentTarget_->Position() - Object().Position();
    Object().SetRotation(Yaw(YawAlong({way.x, way.z})));
    if (timer_ <= shootPeriod) return;
    timer_ = 0;
    Shoot();
}

void HackerTurretAI::Shoot() {
    auto& projectile = *Instantiate(*projectilePrefab).GetComponent<PlayerProjectile>();
    projectile.SetTargetRoleMask(UnitRole::Enemy);
    projectile.LaunchToTarget(shootTransform->Position(), currentTarget_.Get(), hitImpulse);
}

}  // namespace game
