#include "game/weapons/attack/sequencers.h"

#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {

constexpr float kShortestPause = 0.001f;

bool ShouldShootAtTarget(int index, int count, SpreadStyle style) {
    return index == (style == SpreadStyle::Fan ? count / 2 : 0);
}

// Degrees from the middle of the spread.
float GetAngleInSpread(int index, int count, SpreadStyle style, float spreadAngle) {
    const float part = style == SpreadStyle::Random ? Random::Value()
                       : count < 2                  ? 0.5f
                                   : static_cast<float>(index) / static_cast<float>(count - 1);
    return spreadAngle * (Clamp01(part) - 0.5f);
}

}  // namespace

bool WeaponAttackSequencerUtil::CanTargetBeAttacked(const IHittable* target) {
    const auto* component = dynamic_cast<const Component*>(target);
    if (!component || component->Expired()) return false;
    const auto* enemy = dynamic_cast<const EnemyFSM*>(target);
    return !enemy || EnemyCollection::IsRetained(*enemy);
}

Routine WeaponSingleAttackSequencer::AttackRoutine(Vec3, InterfaceRef<IHittable> target) {
    if (WeaponAttackSequencerUtil::CanTargetBeAttacked(target.Get())) EventAttackedAtTarget(target.Get());
    co_return;
}

Routine WeaponMultipleAttackSequencer::AttackRoutine(Vec3 weaponPosition, InterfaceRef<IHittable> target) {
    if (!target) co_return;
    const Vec3 way = target->HitBone().Position() - weaponPosition;
    const float angle = Degrees(std::atan2(way.z, way.x));
    if (!IsMultipleAttack()) {
        ShootAllShots(target.Get(), angle);
        co_return;
    }
    for (int i = 0; i < shotsPerAttack; ++i) {
        const float shift = GetAngleInSpread(i, shotsPerAttack, attackSpreadStyle, attackSpreadAngle);
        const bool atTarget = ShouldShootAtTarget(i, shotsPerAttack, attackSpreadStyle);
        ShootAllShots(atTarget ? target.Get() : nullptr, angle + shift);
        if (timeBetweenShots > kShortestPause) co_await Seconds(timeBetweenShots);
    }
}

void WeaponMultipleAttackSequencer::ShootAllShots(IHittable* target, float angle) {
    for (int i = 0; i < bulletsPerShot; ++i) {
        if (ShouldShootAtTarget(i, bulletsPerShot, shotSpreadStyle) &&
            WeaponAttackSequencerUtil::CanTargetBeAttacked(target)) {
            EventAttackedAtTarget(target);
            continue;
        }
        const Vec2 way =
            AngleVec(angle + GetAngleInSpread(i, bulletsPerShot, shotSpreadStyle, shotSpreadAngle));
        EventAttackedAtDirection({way.x, 0, way.y});
    }
}

void WeaponMultipleAttackSequencer::ApplyStatsModification(WeaponModifyType type, const StatValue& value) {
    switch (type) {
        case WeaponModifyType::ShotsPerAttack:
            shotsPerAttack = std::any_cast<int>(value);
            break;
        case WeaponModifyType::ShootStyle:
            attackSpreadStyle = std::any_cast<SpreadStyle>(value);
            break;
        case WeaponModifyType::ShootSpreadAngle:
            attackSpreadAngle = std::any_cast<float>(value);
            break;
        case WeaponModifyType::TimeBetweenShots:
            timeBetweenShots = std::any_cast<float>(value);
            break;
        case WeaponModifyType::BulletsPerShot:
            bulletsPerShot = std::any_cast<int>(value);
            break;
        case WeaponModifyType::BulletsSpreadAngle:
            shotSpreadAngle = std::any_cast<float>(value);
            break;
        default:
            break;
    }
}

}  // namespace game
