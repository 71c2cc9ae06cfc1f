#include "game/modes/survival/volley_perks.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/player_target_unit.h"
#include "game/modes/survival/perk_pieces.h"
#include "game/weapons/player_projectiles/boomerang.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game::survival {
namespace {
constexpr float kShotImpulse = 75, kThrowImpulse = 45;  // push on whoever is hit, in metres a second
constexpr float kLongestThrow = 4;                      // seconds; no grenade flies longer
constexpr float kBlastHeight = 1;                       // metres
constexpr Vec3 kChest = kUp * 0.7f;                     // above the hero's feet, where projectiles start

PlayerProjectile& Make(const VolleyConfig& config) {
    PlayerProjectile& projectile = *Instantiate(*config.ProjectilePrefab).GetComponent<PlayerProjectile>();
    projectile.SetTargetRoleMask(UnitRole::Enemy);
    projectile.damage = config.Damage;
    return projectile;
}

FakeTarget& MakeFakeTarget(Vec3 place, int index) {
    SceneObject& object = World::Current().ActiveScene().Create("FakeTarget(" + std::to_string(index) + ")");
    object.SetPosition(place);
    return object.AddComponent<FakeTarget>();
}

// Explodes near the ground, however high the projectile was, so that it reaches the enemies around.
void ExplodeAt(const HeroExplosion& explosion, const PlayerProjectile& projectile, const IHittable* hit) {
    Vec3 place;
    if (!HittableTargeter::TryGetTransformPosition(hit, place)) place = projectile.Object().Position();
    explosion.Explode(SetY(place, kBlastHeight), PlayerTargetUnit::instance.Get(), hit);
}
}  // namespace

void CoolingPerk::Update(float deltaTime) {
    if (isPaused_) return;
    timer_ -= deltaTime;
    if (timer_ >= 0) return;
    timer_ = coolDown_;
    Act();
}

void RpgPerk::Launch(Vec3 direction, int) {
    PlayerProjectile& rocket = Make(config_);
    rocket.EventHit.Add(&rocket, [explosion = config_.Explosion](PlayerProjectile* hitting, IHittable* hit) {
        ExplodeAt(explosion, *hitting, hit);
        engine::Destroy(hitting->Object());
    });
    rocket.LaunchToDirection(hero_->Position() + kChest, direction, nullptr, kShotImpulse);
}

void GrenadePerk::Launch(Vec3 direction, int index) {
    PlayerProjectile& grenade = Make(config_);
    FakeTarget& target = MakeFakeTarget(hero_->Position() + direction * config_.ThrowRange, index);
    engine::Destroy(target.Object(), kLongestThrow);
    grenade.EventHit.Add(&grenade,
                         [explosion = config_.Explosion](PlayerProjectile* hitting, IHittable* hit) {
                             ExplodeAt(explosion, *hitting, hit);
                         });
    grenade.LaunchToTarget(hero_->Position() + kChest, &target, kThrowImpulse);
}

void ShurikenPerk::Launch(Vec3 direction, int) {
    PlayerProjectile& shuriken = Make(config_);
    shuriken.wallBounceN = config_.WallBounceN;
    shuriken.LaunchToDirection(hero_->Position() + kChest, direction, nullptr, kShotImpulse);
}

// --- blades

void SwirlfinPerk::Launch(Vec3 direction, int index) {
    auto& blade = dynamic_cast<PlayerProjectileBoomerang&>(Make(config_));
    FakeTarget& target = MakeFakeTarget(hero_->Position() + direction * config_.ThrowRange + kChest, index);
    launched_.push_back({&blade, &target.Object()});
    blade.EventHit.Add<&SwirlfinPerk::OnHit>(this);
    blade.EventReturnedToPlayer.Add<&SwirlfinPerk::OnReturned>(this);
    blade.LaunchToTarget(hero_->Position() + kChest, &target, kThrowImpulse);
}

SwirlfinPerk::Flight* SwirlfinPerk::Find(const PlayerProjectile* blade) {
    const auto found =
        std::ranges::find_if(launched_, [=](const Flight& f) { return f.blade.Get() == blade; });
    return found == launched_.end() ? nullptr : &*found;
}

void SwirlfinPerk::OnHit(PlayerProjectile* blade, IHittable*) {
    blade->EventHit.Remove<&SwirlfinPerk::OnHit>(this);
    if (Flight* flight = Find(blade); flight && flight->fakeTarget) engine::Destroy(*flight->fakeTarget);
}

void SwirlfinPerk::OnReturned(PlayerProjectileBoomerang* blade) {
    OnHit(blade, nullptr);
    std::erase_if(launched_, [=](const Flight& flight) { return !flight.blade || flight.blade == blade; });
    engine::Destroy(blade->Object());
}

void SwirlfinPerk::SetPauseState(PerkPauseState state) {
    CoolingPerk::SetPauseState(state);
    if (state == PerkPauseState::PausedCompletely) Destroy();
}

void SwirlfinPerk::Destroy() {
    for (const Flight& flight : std::exchange(launched_, {})) {
        if (flight.blade) engine::Destroy(flight.blade->Object());
        if (flight.fakeTarget) engine::Destroy(*flight.fakeTarget);
    }
}

// --- mines

void MinePerk::Act() {
    for (const float offset : config_.Offsets)
        Instantiate(*config_.Prefab, nullptr, {hero_->Position() + hero_->Forward() * offset},
                    [&](SceneObject& mine) { mine.GetComponent<Mine>()->config = config_; });
}

}  // namespace game::survival
