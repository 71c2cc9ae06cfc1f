#include "game/modes/mech/mech_enemies_controller.h"

#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/health_bar.h"
#include "game/feel/gameplay_flow.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_enemy.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

// --- as a unit

MechEnemyTarget& MechEnemyTarget::AddTo(MechEnemy& enemy) {
    return enemy.Object().AddComponent<MechEnemyTarget>(
        [&](MechEnemyTarget& target) { target.hitBone_ = enemy.HitBone; });
}

Vec3 MechEnemyTarget::Position() const { return Object().Position(); }

void MechEnemyTarget::SetDead(Component* source, float damageAmount, Vec3 impulse) {
    isDead_ = true;
    eventDeath_(source, this, damageAmount, impulse);
}

// --- the time between shots

float MechEnemyCooldownService::GetOrDefault(const MechEnemy& enemy) const {
    const auto found = cooldownStorage_.find(&enemy);
    return found == cooldownStorage_.end() ? enemy.ShootingConfig.BatchInterval : found->second;
}

bool MechEnemyCooldownService::TryElapse(const MechEnemy& enemy, float deltaTime) {
    return (cooldownStorage_[&enemy] = std::max(GetOrDefault(enemy) - deltaTime, 0.0f)) <= 0;
}

void MechEnemyCooldownService::Reset(const MechEnemy& enemy) {
    const MechEnemyShootingConfig& config = enemy.ShootingConfig;
    int& count = resetCountStorage_[&enemy];
    ++count;
    if (config.ShotsInBatch != 0) count %= config.ShotsInBatch;
    cooldownStorage_[&enemy] = count == 0 ? config.BatchInterval : config.ShotInterval;
}

// --- health

const MechEnemyDamageService::Entry* MechEnemyDamageService::Find(const MechEnemy& enemy) const {
    const auto found = std::ranges::find(targets_, &enemy, &Entry::enemy);
    return found == targets_.end() ? nullptr : &*found;
}

void MechEnemyDamageService::Register(MechEnemy& enemy) {
    if (Find(enemy)) throw OutOfRangeError("enemy", "Already added");
    MechEnemyTarget& target = MechEnemyTarget::AddTo(enemy);
    targets_.push_back({&target, &enemy, enemy.InitialHp});
    unitsManager_.AddUnit(target);
    target.EventHit.Add<&MechEnemyDamageService::Target_OnHit>(this);
}

void MechEnemyDamageService::Unregister(const MechEnemy& enemy) {
    const Entry* entry = Find(enemy);
    if (!entry) return;
    entry->target->EventHit.Remove<&MechEnemyDamageService::Target_OnHit>(this);
    unitsManager_.RemoveUnit(*entry->target);
    std::erase_if(targets_, [&](const Entry& held) { return held.enemy == &enemy; });
}

bool MechEnemyDamageService::TryFindTarget(const MechEnemy& enemy, MechEnemyTarget*& target) const {
    const Entry* entry = Find(enemy);
    target = entry ? entry->target : nullptr;
    return entry;
}

bool MechEnemyDamageService::IsAlive(const MechEnemy& enemy) const {
    if (const Entry* entry = Find(enemy)) return entry->hp > 0;
    throw OutOfRangeError("target", "Enemy not registered");
}

void MechEnemyDamageService::Target_OnHit(const MechEnemyHit& hit) {
    Entry& entry = *std::ranges::find(targets_, &hit.Target, &Entry::target);
    const float before = entry.hp;
    if (before <= 0) return;
    entry.hp = std::max(before - hit.Damage, 0.0f);
    MechEnemy& enemy = *entry.enemy;
    if (entry.hp < before && before >= enemy.InitialHp) enemy.HealthBar->Appear();
    enemy.HealthBar->SetHealth(entry.hp / enemy.InitialHp);
    enemy.Blink();
    if (hit.Source) PlayHitFxIfPossible(enemy, hit.Source->Object().Position());
    if (entry.hp > 0) return;
    hit.Target.SetDead(hit.Source, hit.Damage, hit.Impulse);
    if (GameplayFlow::instance) GameplayFlow::instance->ShakeCamera(CameraShakeParamsSO::Type::MechShooting);
    AudioManager::PlayAtPosition(AudioPlace::Mech_EnemyDestroyed, enemy.Object().Position());
}

void MechEnemyDamageService::PlayHitFxIfPossible(const MechEnemy& enemy, Vec3 hitPosition) const {
    // Finds the place on the enemy's surface for the sparks, with a ray towards the bone. It begins well
    // behind the bullet, which may be inside him already.
    constexpr float kRay = 10, kBefore = 5;  // metres, lengths of `way`
    constexpr float kSeconds = 2;
    const Vec3 way = SetY(enemy.HitBone->Position() - hitPosition, 0);
    Vec3 point;
    if (!enemy.Raycast(hitPosition - way * kBefore, way, kRay, point)) return;
    engine::Destroy(Instantiate(hitFxPrefab_, nullptr, {point, LookRotation(way)}), kSeconds);
}

// --- the course

MechEnemiesController::MechEnemiesController(Character& player, const Template& hitFxPrefab,
                                             const MechHijackConfig& config, const MechShootingStart& start,
                                             UnitsManager& unitsManager)
    : player_(player), config_(config), shootingStart_(start), damageService_(hitFxPrefab, unitsManager) {}

void MechEnemiesController::Init() {
    for (MechEnemy* enemy : game::Find<MechEnemy>()) {
        aliveEnemies_.push_back(enemy);
        enemy->Init();
        damageService_.Register(*enemy);
    }
}

void MechEnemiesController::Run() {
    if (runRoutine_.Running()) throw Error("the enemies of the course run already");
    for (const Ref<MechEnemy>& enemy : aliveEnemies_)
        enemy->PlayerTriggerEntered.Add<&MechEnemiesController::Enemy_OnPlayerTriggerEntered>(this);
    runRoutine_ = player_.StartRoutine(Update());
}

void MechEnemiesController::Stop() {
    runRoutine_.Stop();
    for (const Ref<MechEnemy>& enemy : aliveEnemies_)
        enemy->PlayerTriggerEntered.Remove<&MechEnemiesController::Enemy_OnPlayerTriggerEntered>(this);
}

Routine MechEnemiesController::Update() {
    while (true) {
        co_await NextTick();
        UpdateEnemiesNearby();
        BreakTheDead();
    }
}

void MechEnemiesController::UpdateEnemiesNearby() {
    const Vec3 player = player_.Object().Position();
    for (const Ref<MechEnemy>& enemy : aliveEnemies_) {
        if (ShouldUpdateEnemy(*enemy, player)) {
            if (updatingEnemies_.insert(enemy.Get()).second) enemy->PrepareUpdate(player);
            UpdateEnemy(*enemy, player, Time::Delta());
        } else {
            updatingEnemies_.erase(enemy.Get());
        }
    }
}

void MechEnemiesController::BreakTheDead() {
    for (size_t i = aliveEnemies_.size(); i-- > 0;) {
        const Ref<MechEnemy> enemy = aliveEnemies_[i];
        if (TryBreakEnemyByDamage(*enemy)) Forget(*enemy);
    }
}

// --- distances

bool MechEnemiesController::IsInForwardDistanceRange(Vec3 from, Vec3 to, float minDistance,
                                                     float maxDistance) {
    return minDistance <= to.z - from.z && to.z - from.z <= maxDistance;
}

bool MechEnemiesController::ShouldUpdateEnemy(const MechEnemy& enemy, Vec3 playerPosition) const {
    constexpr float kExtraExtent = 6;  // metres to each side beyond MoveExtent
    const Vec3 place = enemy.Object().Position();
    return IsInForwardDistanceRange(playerPosition, place, config_.EnemiesUpdateStopDistance,
                                    config_.EnemiesUpdateStartDistance) &&
           IsInShootingExtent(place, kExtraExtent);
}

bool MechEnemiesController::IsInShootingExtent(Vec3 position, float extraExtent) const {
    return std::abs(shootingStart_.Aside(position)) <= config_.MoveExtent + extraExtent;
}

bool MechEnemiesController::IsEnemyFarEnoughFromPlayerForShot(Vec3 enemyPosition, Vec3 playerPosition) const {
    return glm::distance(enemyPosition, SetY(playerPosition, enemyPosition.y)) >=
           config_.EnemiesShootMinDistance;
}

// --- updates

MechEnemyUpdateContext MechEnemiesController::CreateEnemyUpdateContext(Vec3 playerPosition,
                                                                       float deltaTime) const {
    return {playerPosition, shootingStart_.startAnchor->Forward(), config_, deltaTime};
}

void MechEnemiesController::UpdateEnemy(MechEnemy& enemy, Vec3 playerPosition, float deltaTime) {
    constexpr float kExtraExtent = 2;  // metres to each side beyond MoveExtent
    enemy.OnUpdate(CreateEnemyUpdateContext(playerPosition, deltaTime));
    const Vec3 place = enemy.Object().Position();
    if (!IsInShootingExtent(place, kExtraExtent)) return;
    if (!IsEnemyFarEnoughFromPlayerForShot(place, playerPosition)) return;
    enemy.PrepareShot(cooldownService_.GetOrDefault(enemy));
    if (!cooldownService_.TryElapse(enemy, deltaTime)) return;
    enemy.Shoot(UnitRole::Player);
    AudioManager::PlayAtPosition(enemy.ShotAudioPlace, place);
    cooldownService_.Reset(enemy);
}

bool MechEnemiesController::TryBreakEnemyByDamage(MechEnemy& enemy) {
    if (damageService_.IsAlive(enemy)) return false;
    damageService_.Unregister(enemy);
    BreakEnemy(enemy);
    return true;
}

void MechEnemiesController::BreakEnemy(MechEnemy& enemy) {
    enemy.PlayerTriggerEntered.Remove<&MechEnemiesController::Enemy_OnPlayerTriggerEntered>(this);
    enemy.Break();
}

void MechEnemiesController::Enemy_OnPlayerTriggerEntered(MechEnemy& sender) {
    damageService_.Unregister(sender);
    BreakEnemy(sender);
    Forget(sender);
}

void MechEnemiesController::Forget(const MechEnemy& enemy) {
    updatingEnemies_.erase(&enemy);
    std::erase_if(aliveEnemies_, [&](const Ref<MechEnemy>& held) { return held.Get() == &enemy; });
}

}  // namespace game
