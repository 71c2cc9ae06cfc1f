#include "game/player/perks/reflection_perk.h"

#include "engine/core/random.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/effects/ps_pool.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/breakables_util.h"
#include "game/projectiles/projectile.h"
#include "game/weapons/targeting/auto_targeting.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kTargetAngle = 90, kTargetDistance = 7;
constexpr float kStrikeLength = 50;  // metres, when nothing stops the strike
constexpr float kScatter = 45;       // degrees to each side, when there is no target
constexpr float kTrailPart = 0.95f;  // fraction of the strike that the trail covers
constexpr float kShieldHeight = 1;

const SceneObject& Shielded() { return Character::instance->Object(); }

// The direction from the hero to the source of a hit. For a hit without a source, the direction in which the
// hero looks.
Vec3 Towards(const Component* source) {
    const Vec3 way =
        source && source->HasObject() ? SetY(source->Object().Position() - Shielded().Position(), 0) : kZero;
    return glm::length(way) > 1e-5f ? Normalized(way) : Shielded().Forward();
}
Vec3 Scattered(Vec3 direction) { return Yaw(Random::Range(-kScatter, kScatter)) * direction; }
}  // namespace

void ReflectionPerk::OnStarted() {
    PlayerStatsHandler::instance->EventPreDamage.Add<&ReflectionPerk::OnPreDamage>(this);
    texts_ =
        std::make_unique<Pool<ReflectionText>>(std::make_unique<PrefabFactory<ReflectionText>>(
                                                   *reflectionTextPrefab, &Character::instance->Object()),
                                               2);
    ReflectionText::EventReleased.Add<&ReflectionPerk::ReturnText>(this);
}

void ReflectionPerk::OnPreDamage(HitType hitType, Component* source, float& damage) {
    if (hitType == HitType::Indirect || hitType == HitType::UnreflectableDirect) return;
    if (Random::Value() > reflectionChance) return;
    damage = 0;
    if (hitType == HitType::Instant) {
        StrikeBack(source);
    } else {
        ReturnProjectile(source);
    }
    PSPool::Play(PSType::Reflection, Shielded().Position() + kUp * kShieldHeight, kNoRotation,
                 &Character::instance->Object());
    // In the sniper's view the text would be wider than the screen.
    if (!Gameplay::atGuns) texts_->Get().AppearWithAnimation(kUp * reflectionTextHeight);
}

IHittable* ReflectionPerk::FindTarget(Vec3 towards, const SceneObject* attacker,
                                      float chanceOfAttacker) const {
    const IHittable* avoid =
        attacker && Random::Value() > chanceOfAttacker ? attacker->GetComponent<IHittable>() : nullptr;
    return AutoTargeting::FindTarget(Shielded().Position(), towards, wallsMask, avoid, newTargetsRole,
                                     kTargetAngle, kTargetDistance);
}

void ReflectionPerk::ReturnProjectile(Component* source) {
    auto* projectile = dynamic_cast<Projectile*>(source);
    if (!projectile) return;
    projectile->TargetRoleMask = newTargetsRole;
    projectile->SetAsReflected();
    // The projectile belongs to the hero now, since projectiles never hit their owner.
    const Ref<SceneObject> shooter = std::exchange(projectile->Owner, &Character::instance->Object());

    auto* straight = dynamic_cast<ConstantDirectionProjectile*>(projectile);
    if (!straight) return;
    straight->FlightSpeed *= projectileSpeedIncrease;
    const Vec3 towards = Towards(source);
    const IHittable* target = FindTarget(towards, shooter.Get(), chanceToReflectInOwnerProjectile);
    straight->SetConstantFlightDirection(
        target ? Normalized(HittableTargeter::GetShootPosition(target) - projectile->Object().Position())
               : Scattered(towards));
}

void ReflectionPerk::StrikeBack(Component* source) {
    const Vec3 towards = Towards(source);
    const Vec3 start = Character::instance->SkinHost().HitBone().Position();
    Vec3 end;
    if (IHittable* target = FindTarget(towards, source && source->HasObject() ? &source->Object() : nullptr,
                                       chanceToReflectinOwnerInstant)) {
        end = HittableTargeter::GetTransformPosition(target) + kUp;
        target->GetHit(HitType::Instant, this, 1, end - start);
    } else {
        const Vec3 direction = Scattered(towards);
        RayHit wall;
        const bool stopped = Physics::Current().Raycast(start, direction, wall, kStrikeLength, wallsMask);
        end = stopped ? wall.point : start + direction * kStrikeLength;
    }
    BreakablesUtil::RayBreak(start, Normalized(end - start), glm::distance(start, end), propsMask,
                             BreakSource::FromShooting, 1);
    ShowTrail(start, end);
}

void ReflectionPerk::ShowTrail(Vec3 start, Vec3 end) const {
    if (!trail) return;
    SceneObject& shown = Instantiate(*trail, nullptr, {start, kNoRotation});
    LineRenderer& line = *shown.GetComponent<LineRenderer>();
    line.points = {start, start + (end - start) * kTrailPart};
    tween::Value(&line, 1.0f, 0, trailLifetime,
                 [&line, color = trailColor](float alpha) { line.color = color.WithAlpha(alpha * color.a); });
    Destroy(shown, trailLifetime);
}

}  // namespace game
