#include "game/weapons/attack/wave_element.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/weapons/attack/hero_hits.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {

void WeaponWaveAttackElement::AttackAtTarget(Vec3 initialPosition, IHittable& target) {
    const Vec3 aim = HittableTargeter::GetShootPosition(&target);
    EventAttackedInstant(&target, initialPosition, aim);
    EventHittedTarget(nullptr, &target);
    if (waveDamageIgnore) return;
    Character& hero = *Character::instance;
    const Vec3 forward = hero.Object().Forward();
    hero.StartRoutine([self = shared_from_this(), this, initialPosition, forward] {
        return WaveRoutine(initialPosition, forward);
    });
    if (front)
        Instantiate(*front, nullptr, {initialPosition, LookRotation(forward)},
                    [this](SceneObject& shown) { shown.SetLocalScale(splashDistance); });
    Hit(target, aim - initialPosition);
}

void WeaponWaveAttackElement::Hit(IHittable& target, Vec3 way) const {
    target.GetHit(GetHitType(), PlayerTargetUnit::instance.Get(), 1,
                  WeaponAttackElementUtil::CalculateHitImpulse(way, hitImpulse), -Normalized(way));
}

Routine WeaponWaveAttackElement::WaveRoutine(Vec3 start, Vec3 direction) {
    constexpr float kDepth = 0.5f;  // metres, the depth of the wave's front
    std::vector<EnemyFSM*> enemies;
    for (float reached = 0; reached < splashDistance;) {
        reached += splashDistance / splashSpreadTime * Time::Delta();
        EnemyCollection::instance->GetEnemies(start, splashDistance, !throughWalls, true, enemies);
        for (EnemyFSM* enemy : enemies) {
            const Vec3 way = enemy->Position() - start;
            if (glm::length(way) >= reached && InConeXZ(way, reached + kDepth, splashConeAng, direction))
                Hit(*enemy, way);
        }
        co_await NextTick();
    }
}

void WeaponWaveAttackElement::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    if (type == WeaponModifyType::SplashAngle) splashConeAng = std::any_cast<float>(value);
    if (type == WeaponModifyType::SplashDistance) splashDistance = std::any_cast<float>(value);
    if (type != WeaponModifyType::WaveDamageIgnore) return;
    const float* number = std::any_cast<float>(&value);  // upgrades from tables can only have numbers
    waveDamageIgnore = number ? *number == 1 : std::any_cast<bool>(value);
}

}  // namespace game
