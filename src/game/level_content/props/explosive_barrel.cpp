#include "game/level_content/props/explosive_barrel.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/hearing_enemy.h"
#include "game/level_content/props/touch.h"

namespace game {
namespace {
constexpr float kEffectTime = 2;  // seconds
}

bool ExplosiveBarrel::ShouldBreak(BreakSource source) const {
    switch (source) {
        case BreakSource::FromShooting:
        case BreakSource::FromExplosion:
        case BreakSource::FromCorpseFalling:
            return true;
        case BreakSource::FromCharacterCollision:
        case BreakSource::FromEnemyCollision:
        case BreakSource::FromSpeedyObjects:
            return false;
    }
    throw OutOfRangeError("source");
}

void ExplosiveBarrel::OnStarted() {
    body_ = GetComponent<Rigidbody>();
    if (brokenParent) brokenParts_ = BreakablesUtil::CollectParts(*brokenParent);
}

void ExplosiveBarrel::OnFrame() {
    constexpr int kBetweenLooks = 9;  // ticks
    if (Time::Tick() % kBetweenLooks == 0 && EnemyCollection::instance)
        OfferAsTarget(!Broken() && EnemyIsNear());
}

bool ExplosiveBarrel::EnemyIsNear() const {
    const auto near =
        EnemyCollection::instance->GetEnemies(Object().Position(), explosionDmgRadius, true, true);
    return std::ranges::any_of(near, [](const EnemyFSM* enemy) { return !enemy->Died(); });
}

void ExplosiveBarrel::OfferAsTarget(bool offered) {
    if (std::exchange(offered_, offered) == offered) return;
    if (offered) {
        EnemyCollection::AddLevelTarget(*this);
    } else {
        EnemyCollection::RemoveLevelTarget(*this);
    }
}

void ExplosiveBarrel::OnCollisionEnter(const Collision& collision) {
    if (!collision.body) return;
    const SceneObject& other = collision.collider.Object();
    if (BreakableExtensions::ShouldCollideWithFallingCorpse(*this, other).breaks)
        BreakableExtensions::BreakByCollision(*this, collision);
}

SceneObject& ExplosiveBarrel::HitBone() const { return Object(); }
void ExplosiveBarrel::TakeHit(const Hit& hit) { Break(Object().Position(), hit.impulse); }

void ExplosiveBarrel::Push(Vec3 impulse) {
    if (body_) body_->SetVelocity(body_->Velocity() + impulse);
}

void ExplosiveBarrel::BreakVirtual(Vec3 position, Vec3 impulse) {
    const Vec3 middle = Object().Position();
    OfferAsTarget(false);
    BreakablesUtil::ShowBroken(brokenParent.Get(), clear.Get());
    for (const Ref<Rigidbody>& part : brokenParts_) {
        if (!part) continue;
        const Vec3 away = Normalized(part->Object().Position() - position);
        part->AddImpulseAt((impulse + away * myPiecesFlySpeed + kUp * (0.5f * myPiecesFlySpeed)) * power,
                           position);
    }
    BreakablesUtil::CleanUpLater(std::exchange(brokenParts_, {}), 3 + Random::Value());
    Explode(middle);
    eventDeath_(this, this, 1, impulse);
}

void ExplosiveBarrel::Explode(Vec3 position) {
    PlayExplosionFx(position);
    SingletonHaptic::ForceHaptic(HapticType::HeavyImpact);
    RunExplosionBreak(position);
    RunExplosionEnemiesDamage(position);
    RunExplosionEnemiesDisturbance(position);
}

void ExplosiveBarrel::PlayExplosionFx(Vec3 position) const {
    if (!explosionEffect) return;
    SceneObject& effect = Instantiate(*explosionEffect, nullptr, {position, kNoRotation});
    effect.SetLocalScale(effect.LocalScale() * explosionDmgRadius);
    engine::Destroy(effect, kEffectTime);
}

void ExplosiveBarrel::RunExplosionBreak(Vec3 position) {
    BreakablesUtil::ForEachAround(
        position, explosionBreakRadius, explosionBreakMask, BreakSource::FromExplosion,
        [&](Breakable& found, Vec3 away) {
            auto* barrel = dynamic_cast<ExplosiveBarrel*>(&found);
            if (!barrel) return found.Break(position, away * explosionImpulse);
            barrel->Push(away * explosionPushImpulse);
            SingletonTimer::AddTimer(explosionChainDelay, barrel,
                                     [=, push = explosionImpulse] { barrel->Break(position, away * push); });
        });
}

void ExplosiveBarrel::RunExplosionEnemiesDamage(Vec3 position) {
    if (!EnemyCollection::instance) return;
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(position, explosionDmgRadius, false, true))
        enemy->GetHit(HitType::Indirect, this, damage, Normalized(enemy->Position() - position));
}

void ExplosiveBarrel::RunExplosionEnemiesDisturbance(Vec3 position) {
    if (!EnemyCollection::instance) return;
    for (EnemyFSM* enemy : EnemyCollection::instance->GetEnemies(position, explosionHeardRadius, false, true))
        if (auto* guard = dynamic_cast<JohnnyFSM*>(enemy)) guard->HearGuaranteed(position);
}

}  // namespace game
