#include "game/modes/tesla/tesla_tower.h"

#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/body/area_drawings.h"
#include "game/level/flow/level_end_functions.h"

namespace game {
namespace {
// Fraction of a charge in which the disc turns white; in the rest it takes its own colour again.
constexpr float kWhitePart = 0.95f;
constexpr Vec3 kEyes = kUp;  // metres from the floor up to the tower's line of sight

Tween FadeTo(SpriteRenderer& disc, Color color, float seconds) {
    return tween::To(
        &disc, [&disc] { return disc.color; }, [&disc](Color now) { disc.color = now; }, color, seconds);
}
}  // namespace

Vec3 TeslaTower::HitPosition() { return HeroPlace(); }

float TeslaTower::Charge() const { return attackVisualization->Object().LocalScale().x / (2 * hitDistance); }

void TeslaTower::OnStarted() {
    lightning.Init(*this);
    attackColor_ = attackVisualization->color;
    attackVisualization->Object().SetLocalScale(0);
    if (weaponRadius) weaponRadius->SetRadius(hitDistance);
    toWhiteTime_ = kWhitePart * delay;
    toRedTime_ = delay - toWhiteTime_;
    SetAttacking(false);
    LevelEndFunctions::instance->EventGameplayFinished.Add<&TeslaTower::Disable>(this);
    LevelEndFunctions::instance->EventLevelFailed.Add<&TeslaTower::Disable>(this);
    StartRoutine(Run());
}

Routine TeslaTower::Run() {
    co_await Seconds(startDelay);
    while (true) {
        BeginCharge();
        co_await Seconds(delay);
        SetAttacking(true);
        StartRoutine(StrikeOnce());
        co_await Seconds(attackingTime);
        SetAttacking(false);
    }
}

void TeslaTower::BeginCharge() {
    SpriteRenderer& disc = *attackVisualization;
    disc.color = kWhite.WithAlpha(0);
    disc.Object().SetLocalScale(0);
    Sequence colors(&disc);
    colors.Append(FadeTo(disc, kWhite.WithAlpha(attackColor_.a), toWhiteTime_).SetEase(Ease::OutSine));
    colors.Append(FadeTo(disc, attackColor_, toRedTime_).SetEase(Ease::InOutSine));
    tween::Scale(disc.Object(), hitDistance * 2, delay).SetEase(Ease::Linear);
}

void TeslaTower::SetAttacking(bool attacking) {
    isAttacking_ = attacking;
    if (animator) animator->SetEnabled(attacking);
    if (!activeParticle) return;
    if (attacking) {
        activeParticle->Play();
    } else {
        activeParticle->Stop();
    }
}

// --- the strike

Routine TeslaTower::StrikeOnce() {
    while (isAttacking_ && !CanHit()) co_await NextTick();
    if (isAttacking_) Strike();
}

bool TeslaTower::CanHit() const {
    if (PlayerStatsHandler::instance->Dead()) return false;
    const Vec3 from = Object().Position() + kEyes, way = HitPosition() + kEyes - from;
    return glm::length(way) <= hitDistance &&
           !Physics::Current().Raycast(from, way, glm::length(way), masks::kWallsAndGlass);
}

void TeslaTower::Strike() {
    if (attackParticle) attackParticle->Play();
    const Vec3 toTower = Normalized(Object().Position() - HitPosition());
    lightning.Attack(Character::instance->Object());
    PlayerStatsHandler::instance->GetHit(HitType::UnreflectableDirect, this, damageAmount,
                                         toTower * damageImpulse);
}

void TeslaTower::Disable() {
    StopAllRoutines();
    SetAttacking(false);
    if (attackParticle) attackParticle->Stop();
    SpriteRenderer& disc = *attackVisualization;
    tween::Kill(&disc);
    tween::Kill(&disc.Object());
    disc.Object().SetLocalScale(0);
    disc.color = kWhite.WithAlpha(0);
    lightning.Disable();
}

}  // namespace game
