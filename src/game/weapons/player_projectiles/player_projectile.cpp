#include "game/weapons/player_projectiles/player_projectile.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/base/shader_utils.h"
#include "game/character/character.h"
#include "game/character/held_weapon.h"
#include "game/character/player_target_unit.h"
#include "game/core/config/remote_config.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/weapons/targeting/enemy_hold.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kEffectTime = 2;      // seconds that the effect of a hit is seen
constexpr float kTrailTime = 0.5f;    // seconds in which the trail of a spent projectile fades
constexpr float kTrailFading = 0.8f;  // factor on the trail's alpha, each tick
constexpr float kSpentTime = 3;       // seconds until a spent projectile is surely no longer seen
constexpr float kPropPush = 3;

Vec3 OnGround(Vec3 v) { return SetY(v, 0); }
}  // namespace

// --- the launch

void PlayerProjectile::LaunchToTarget(Vec3 startPos, IHittable* target, float hitImpulse) {
    Launch(target, startPos, kZero, hitImpulse);
}

void PlayerProjectile::LaunchToDirection(Vec3 startPos, Vec3 direction, IHittable* avoidToHit,
                                         float hitImpulse) {
    avoidToHit_ = avoidToHit;
    Launch(nullptr, startPos, direction, hitImpulse);
}

void PlayerProjectile::Launch(IHittable* target, Vec3 startPos, Vec3 targetDirection, float hitImpulse) {
    TargetHittable = target;
    followsUnit_ = target != nullptr;
    Hold(target);
    hitImpulse_ = hitImpulse;
    rb_ = GetComponent<Rigidbody>();
    Object().SetParent(nullptr);
    if (rb_) rb_->Teleport(startPos);
    Object().SetPosition(startPos);
    Object().SetLocalScale(Object().LocalScale() * launchScaleIncrease);

    SceneObject* hero = &Character::instance->Object();
    Vec3 shift{0};
    if (SceneObject* goal = HittableTargeter::GetTransformAndShift(TargetHittable.Get(), shift))
        Launch(hero, goal, shift, speed);
    else
        Launch(hero, targetDirection, speed);

    if (visualMR && &visualMR->SharedMaterial()->GetShader() != ShaderUtils::GetSimpleSurfaceShader())
        visualMR->OwnMaterial()->SetShader(*ShaderUtils::GetSimpleSurfaceShader());
    if (enableOnLaunch) enableOnLaunch->SetActive(true);
    if (disableOnLaunch) disableOnLaunch->SetActive(false);

    rot0_ = FromEuler(launchLocAng);
    flightTimeElapsed_ = 0;
    TargetDirection = GetFlightDirection();
    Object().SetRotation(LookRotation(TargetDirection) * rot0_);
}

void PlayerProjectile::SetTarget(IHittable* hittable) {
    const bool stillOnItsWay =
        TargetHittable == hittable || std::ranges::find(targets_, TargetHittable) != targets_.end();
    if (!stillOnItsWay) LetGo(TargetHittable.Get());
    Vec3 shift{0};
    SceneObject* goal = HittableTargeter::GetTransformAndShift(hittable, shift);
    DirectionOrTargetProjectile::SetTarget(goal, shift);
    TargetHittable = hittable;
    followsUnit_ = hittable != nullptr;
    Hold(hittable);
}

void PlayerProjectile::SetTarget(SceneObject* target, Vec3 shift) {
    LetGo(TargetHittable.Get());
    TargetHittable = nullptr;
    followsUnit_ = false;
    DirectionOrTargetProjectile::SetTarget(target, shift);
}

void PlayerProjectile::SetTargets(const std::vector<IHittable*>& targets) {
    targets_.assign(targets.begin(), targets.end());
    for (IHittable* target : targets) Hold(target);
    SetTarget(targets.front());
}

void PlayerProjectile::ApplyModification(ProjectileModifyType modifyType, const StatValue& data) {
    const auto number = [&] { return std::any_cast<float>(data); };
    const auto count = [&] { return std::any_cast<int>(data); };
    switch (modifyType) {
        case ProjectileModifyType::FlightSpeed:
            FlightSpeed = number();
            return;
        case ProjectileModifyType::WallBounceN:
            wallBounceN = count();
            return;
        case ProjectileModifyType::BouncesN:
            bouncesN = count();
            return;
        case ProjectileModifyType::BounceDistance:
            bounceDistance = number();
            return;
        case ProjectileModifyType::StayInWalls:
            stayInWalls = count() == 1;
            return;
        case ProjectileModifyType::PiercingThroughWalls:
            piercingThroughWalls = count() == 1;
            return;
        case ProjectileModifyType::PiercingThroughEnemies:
            piercingThroughEnemies = count() == 1;
            return;
        case ProjectileModifyType::FlightTime:
            bulletLifetime = number();
            return;
        case ProjectileModifyType::BoomerangBouncesN:
            break;
    }
    throw Error("modifyType " + std::to_string(static_cast<int>(modifyType)) + " is out of range");
}

// --- the flight

void PlayerProjectile::GeneralUpdate(float deltaTime) {
    const bool targetIsGone = followsUnit_ && !TargetHittable;
    if (targetIsGone && !FollowNext()) FlyOn(TargetDirection);
    TargetDirection = GetFlightDirection();
    bulletLifetime -= deltaTime;
    if (bulletLifetime < 0 && !TargetHittable) return DisableProjectile();
    if (TargetHittable) {
        const Vec3 way = OnGround(GetTargetPosition() - Object().Position());
        if (glm::length(way) < FlightSpeed * deltaTime + HitDistance)
            HitIfEligible(TargetHittable.Get(), Normalized(way), true);
    }
    if (Enabled()) WallCollisionUpdate(deltaTime);
}

void PlayerProjectile::FlightUpdate(float deltaTime) {
    DirectionOrTargetProjectile::FlightUpdate(deltaTime);
    flightTimeElapsed_ += deltaTime;
    Object().SetRotation(LookRotation(GetFlightDirection()) * rot0_ *
                         FromEuler(localRotationSpeed * flightTimeElapsed_));
}

void PlayerProjectile::OnTriggerCollision(Collider& other) {
    TargetDirection = GetFlightDirection();
    if (OnBreakableHit(other) || TargetHittable) return;
    if (auto* unit = other.Object().GetComponent<ITarget>()) OnTargetHit(*unit);
}

bool PlayerProjectile::OnBreakableHit(Collider& other) {
    auto* prop = other.Object().GetComponent<Breakable>();
    if (!prop || !prop->ShouldBreak(BreakSource::FromShooting)) return false;
    prop->Break(Object().Position(), TargetDirection * kPropPush);
    if (!NoiseSilencer::silentWalking) NoiseTransmitter::RaiseNoise(Object().Position(), nullptr);
    return true;
}

void PlayerProjectile::OnTargetHit(ITarget& target) { HitIfEligible(&target, TargetDirection, false); }

// --- the hit

bool PlayerProjectile::IsEligible(const IHittable* hittable, bool mainTarget) const {
    if (!hittable) return false;
    if (mainTarget) return true;
    if (avoidToHit_ == hittable) return false;
    const auto* unit = dynamic_cast<const ITarget*>(hittable);
    if (!unit || !TargetMasks::IsInMask(unit->Role(), TargetRoleMask)) return false;
    if (TargetHittable && PlayerTargetUnit::instance && TargetHittable == PlayerTargetUnit::instance.Get())
        return false;
    const auto* enemy = dynamic_cast<const EnemyFSM*>(hittable);
    return !enemy || (!enemy->Died() &&
                      std::ranges::any_of(EnemyCollection::AllEnemies(),
                                          [&](const Ref<EnemyFSM>& known) { return known == enemy; }));
}

void PlayerProjectile::HitIfEligible(IHittable* hittable, Vec3 hitDirection, bool mainTarget) {
    if (!IsEligible(hittable, mainTarget)) return EventCantHit(this, hittable);
    std::optional<EnemyHold> hold;
    if (auto* enemy = dynamic_cast<EnemyFSM*>(hittable)) hold.emplace(*enemy);
    PerformHit(*hittable, Normalized(hitDirection));
    EventHit(this, hittable);
}

void PlayerProjectile::PerformHit(IHittable& hittable, Vec3 hitDirection) {
    const auto* enemy = dynamic_cast<EnemyFSM*>(&hittable);
    if (enemy && enemy->Died() && VanishesAtTheDead()) {
        SetEnabled(false);
        return Destroy(Object());
    }
    auto* prop = dynamic_cast<Breakable*>(&hittable);
    if (prop && !dynamic_cast<ITarget*>(&hittable))
        prop->Break(Object().Position(), hitDirection * hitImpulse_);
    else
        DealDamage(hittable, hitDirection * hitImpulse_);
    PostTargetHit(hittable, hitDirection);
}

void PlayerProjectile::DealDamage(IHittable& hittable, Vec3 impulse) {
    Vec3 place{0};
    if (!HittableTargeter::TryGetTransformPosition(&hittable, place)) return;
    hittable.GetHit(HitType::Projectile, PlayerTargetUnit::instance.Get(), damage, impulse);
    if (!NoiseSilencer::silentKilling) NoiseTransmitter::RaiseNoise(place, &hittable);
}

void PlayerProjectile::PostTargetHit(IHittable& target, Vec3 hitDirection) {
    LetGo(&target);
    if (enemyCollisionEffect) {
        SceneObject& effect = enemyCollisionEffect->Object();
        effect.SetActive(true);
        effect.SetParent(nullptr);
        enemyCollisionEffect->Play();
        Destroy(effect, kEffectTime);
    }
    if (FollowNext()) return;
    auto* enemy = dynamic_cast<EnemyFSM*>(&target);
    if (piercingThroughEnemies || Slices(enemy)) return FlyOn(hitDirection);
    if (!stayInWalls || !enemy || !TryClingToEnemy(*enemy, hitDirection)) DisableProjectile();
}

bool PlayerProjectile::Slices(const EnemyFSM* enemy) {
    return enemy && enemy->IsLastHit() && HeldWeapon::canSlice && RemoteConfigInitter::SlicingEnemies;
}

bool PlayerProjectile::FollowNext() {
    while (targets_.size() > 1) {
        targets_.erase(targets_.begin());
        if (IHittable* next = targets_.front().Get()) return SetTarget(next), true;
    }
    return false;
}

void PlayerProjectile::FlyOn(Vec3 direction) {
    TargetHittable = nullptr;
    followsUnit_ = false;
    SetConstantFlightDirection(Normalized(OnGround(direction)));
}

// --- the end

void PlayerProjectile::DisableProjectile() {
    if (!Enabled()) return;
    if (outline) outline->SetActive(false);
    if (constantEffect) {
        if (clearConstantEffectOnDeath)
            constantEffect->StopAndClear();
        else
            constantEffect->Stop();
    }
    StartRoutine(TrailRoutine());
    if (visualMR) visualMR->SetEnabled(false);
    for (const Ref<Renderer>& renderer : visualMRs)
        if (renderer) renderer->SetEnabled(false);
    if (rb_) Destroy(*rb_);
    SetEnabled(false);
    Destroy(Object(), kSpentTime);
}

Routine PlayerProjectile::TrailRoutine() {
    const Ref<TrailRenderer> trail = Object().GetComponentInChildren<TrailRenderer>(true);
    for (float left = kTrailTime; trail && left > 0; left -= Time::Delta()) {
        trail->color = trail->color.Faded(kTrailFading);
        co_await NextTick();
    }
}

void PlayerProjectile::InstantiateWorldFx(const Template& effect, Vec3 position, float duration) {
    SceneObject& made = Instantiate(effect, nullptr, {position});
    if (auto* particles = made.GetComponentInChildren<ParticleSystem>()) particles->Play();
    Destroy(made, duration);
}

void PlayerProjectile::OnDisabled() { LetAllGo(); }

// --- enemies whom the automatic attack skips meanwhile

void PlayerProjectile::Hold(IHittable* hittable) {
    auto* enemy = dynamic_cast<EnemyFSM*>(hittable);
    if (enemy && std::find(held_.begin(), held_.end(), enemy) == held_.end()) held_.emplace_back(enemy);
}

void PlayerProjectile::LetGo(const IHittable* hittable) {
    const auto* enemy = dynamic_cast<const EnemyFSM*>(hittable);
    if (!enemy || std::erase(held_, enemy) == 0) return;
    if (EnemyCollection::instance) EnemyCollection::instance->DeleteFromAlmostKilled(enemy);
}

void PlayerProjectile::LetAllGo() {
    if (EnemyCollection::instance)
        for (const Ref<EnemyFSM>& enemy : held_)
            EnemyCollection::instance->DeleteFromAlmostKilled(enemy.Get());
    held_.clear();
}

}  // namespace game
