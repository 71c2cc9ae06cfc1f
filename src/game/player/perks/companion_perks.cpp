#include "game/player/perks/companion_perks.h"

#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/weapons/companions/mini_burger.h"

namespace game {
namespace {

// Returns a place at this distance from the hero, on any side, or as far away as there is room. A helper must
// not stand inside the hero or behind a wall.
Vec3 FindPlaceBesideHero(float distance) {
    const Vec3 hero = HeroPlace();
    const Quat turn = Yaw(Random::Range(0.0f, 360.0f));
    Vec3 farthest = hero;
    for (const Vec3 side : {kRight, -kRight, -kForward, kForward}) {
        const Vec3 place = hero + turn * side * distance;
        NavigationEdge end{hero};
        if (Navigation::Current().IsStraightWay(hero, place, &end)) return place;
        if (glm::distance(end.point, hero) > glm::distance(farthest, hero)) farthest = end.point;
    }
    return farthest;
}

}  // namespace

void TurretSpawnPerk::OnStarted() {
    hitTimer_ = spawnCooldown - initialCooldown;
    PlayerStatsHandler::instance->EventDamage.Add<&TurretSpawnPerk::OnDamage>(this);
}

void TurretSpawnPerk::OnFrame() {
    if (PlayerStatsHandler::instance->Dead()) return;
    if (withKey && Input::KeyDown("A")) OnDamage(HitType::Indirect, this, 0);
    hitTimer_ += Time::Delta();
}

void TurretSpawnPerk::OnDamage(HitType, Component* source, float) {
    const bool sniper = source && source->HasObject() && source->GetComponent<SniperModeEnemyFSM>();
    if (sniper || hitTimer_ < spawnCooldown) return;
    hitTimer_ = 0;
    constexpr float kTurretDistance = 0.9f;  // metres
    Instantiate(*turretPrefab, nullptr,
                {FindPlaceBesideHero(kTurretDistance), Character::instance->Object().Rotation()});
}

// --- burgers

void MiniBurgersPerk::OnStarted() {
    PlayerStatsHandler::instance->EventDamage.Add<&MiniBurgersPerk::OnDamage>(this);
}

void MiniBurgersPerk::OnFrame() {
    if (!PlayerStatsHandler::instance->Dead()) hitTimer_ += Time::Delta();
}

void MiniBurgersPerk::OnDamage(HitType hitType, Component*, float) {
    if (hitType == HitType::Indirect || MiniBurgerAI::Amount > maxBurgerAmount || hitTimer_ < burgerCooldown)
        return;
    hitTimer_ = 0;
    Throw(SetY(FindPlaceBesideHero(spawnDistance), 0));
}

void MiniBurgersPerk::Throw(Vec3 landing) const {
    constexpr float kFlight = 0.5f, kGrowth = 0.7f;  // seconds
    const Vec3 hero = HeroPlace();
    SceneObject& burger = Instantiate(*miniBurgerPrefab, nullptr, {hero, Yaw(Random::Range(0.0f, 360.0f))});
    const Vec3 size = burger.LocalScale();
    burger.SetLocalScale(size * 0.5f);
    using tween::Axis;
    tween::Move(burger, Axis::X, landing.x, kFlight);
    tween::Move(burger, Axis::Z, landing.z, kFlight);
    tween::Move(burger, Axis::Y, hero.y + spawnJumpHeight, kFlight / 2).SetEase(Ease::InQuad);
    tween::Move(burger, Axis::Y, landing.y, kFlight / 2).SetDelay(kFlight / 2).SetEase(Ease::OutQuad);
    tween::Scale(burger, size, kGrowth).SetDelay(kFlight).SetEase(Ease::OutCirc);
}

}  // namespace game
