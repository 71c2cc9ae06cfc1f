#include "game/player/perks/goo_trap.h"

#include "engine/scene/world.h"
#include "game/base/vector2z.h"
#include "game/character/player_stats_handler.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {
constexpr float kWatchPeriod = 0.2f;  // seconds
constexpr float kBurstTime = 1;       // seconds

}  // namespace

void BlackgooTrapAI::ActivateTrap() {
    airParticle->SetActive(false);
    Splash(Object().Position());
    AudioManager::PlayAtPosition(AudioPlace::Blackgoo_Trap_Drop, Object().Position());
    StartRoutine(Watch());
}

Routine BlackgooTrapAI::Watch() {
    co_await Seconds(sleepDelay);
    for (;;) {
        EnemyFSM* enemy = EnemyCollection::instance->GetNearest(Object().Position());
        const bool enemyNear =
            enemy && (Vector2z(enemy->HitBone().Position()) - Vector2z(Object().Position())).Magnitude() <=
                         activationRange;
        if (enemyNear) co_return co_await Attack(enemy);
        if (glm::distance(PlayerStatsHandler::instance->Object().Position(), Object().Position()) <=
            pickupRange)
            co_return co_await Collect();
        co_await Seconds(kWatchPeriod);
    }
}

Routine BlackgooTrapAI::Collect() {
    co_await Jump(&PlayerStatsHandler::instance->Object());
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    if (!stats.Dead()) {
        stats.ShowHealthBar();
        stats.AddHealthArmor(0, armorAmount);
    }
    Finish();
    AudioManager::PlayAtPosition(AudioPlace::Blackgoo_Trap_Collect, Object().Position());
}

Routine BlackgooTrapAI::Attack(InterfaceRef<IHittable> target) {
    const Vec3 direction = Normalized((target->HitBone().Position() - Object().Position()) * Vec3(1, 0, 1));
    const int handler = target->EventDeath().Add(this, [this](auto&&...) { goalDied_ = true; });
    co_await Jump(&target->HitBone());
    if (target) target->EventDeath().Remove(handler);
    if (target && !goalDied_) {
        Hit(*target, direction);
        AudioManager::PlayAtPosition(AudioPlace::Blackgoo_Trap_Attack, Object().Position());
    }
    Finish();
}

// The goo flies faster and faster, and follows the goal. It bursts in the air when the goal dies or
// disappears.
Routine BlackgooTrapAI::Jump(Ref<SceneObject> goal) {
    trap->SetActive(false);
    airParticle->SetPosition(Object().Position());
    airParticle->SetActive(true);
    for (float time = 0; time < attackTime && goal && !goalDied_; time += Time::Delta()) {
        airParticle->SetPosition(Lerp(airParticle->Position(), goal->Position() + kUp, time / attackTime));
        co_await NextTick();
    }
    if (goal && !goalDied_) airParticle->SetPosition(goal->Position() + kUp);
}

void BlackgooTrapAI::Hit(IHittable& target, Vec3 direction) {
    if (EnemyFSM* enemy = dynamic_cast<EnemyFSM*>(&target)) {
        EnemyCollection::instance->RaisePrehitEvent(*enemy);
        const Damageable& body = enemy->GetDamageable();
        if (!enemy->IsTargetable() || body.Died() || !body.CanBeHit(HitType::Instant, -direction)) return;
    }
    target.GetHit(HitType::Instant, this, damage, direction * impulse);
}

void BlackgooTrapAI::Finish() {
    Splash(airParticle->Position());
    Destroy(Object());
}

void BlackgooTrapAI::Splash(Vec3 place) const {
    if (splash) Destroy(Instantiate(*splash, nullptr, {place, kNoRotation}), kBurstTime);
}

}  // namespace game
