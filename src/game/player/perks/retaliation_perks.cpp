#include "game/player/perks/retaliation_perks.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/projectiles/bullets.h"

namespace game {
namespace {

// Returns the enemy who dealt the hit or launched the projectile; null when it was no enemy.
EnemyFSM* FindAttacker(Component* hitSource) {
    if (!hitSource || !hitSource->HasObject()) return nullptr;
    if (EnemyFSM* enemy = hitSource->GetComponent<EnemyFSM>()) return enemy;
    const auto* projectile = dynamic_cast<const Projectile*>(hitSource);
    return projectile && projectile->Owner ? projectile->Owner->GetComponent<EnemyFSM>() : nullptr;
}

}  // namespace

// --- embers

void EmberRevengePerk::OnStarted() {
    PlayerStatsHandler::instance->EventDamage.Add<&EmberRevengePerk::OnDamage>(this);
}

void EmberRevengePerk::OnFrame() {
    if (!PlayerStatsHandler::instance->Dead()) hitTimer_ += Time::Delta();
}

void EmberRevengePerk::OnDamage(HitType hitType, Component*, float) {
    if (hitType == HitType::Indirect || hitTimer_ < revengeCooldown) return;
    hitTimer_ = 0;
    const SceneObject& hero = Character::instance->Object();
    const float shift = Random::Value() * 90;
    for (int i = 0; i < emberAmount; ++i) {
        const float angle = shift + static_cast<float>(i) * 360 / static_cast<float>(emberAmount - 1);
        GenerateProjectile(hero.Position() + kUp, Yaw(-angle) * hero.Forward());
    }
}

void EmberRevengePerk::GenerateProjectile(Vec3 position, Vec3 direction) {
    SceneObject& ember = Instantiate(*projectilePrefab, nullptr, {position, kNoRotation});
    ember.GetComponent<BulletProjectile>()->Launch(&Character::instance->Object(), direction, 1,
                                                   projectileSpeed, UnitRole::Enemy);
}

// --- buffs

void BuffAttackerPerk::OnCreated() {
    PlayerStatsHandler::instance->EventDamage.Add<&BuffAttackerPerk::OnPlayerDamage>(this);
}

void BuffAttackerPerk::OnPlayerDamage(HitType, Component* hitSource, float) {
    EnemyFSM* enemy = FindAttacker(hitSource);
    EnemyBuffHost* host = enemy ? enemy->GetComponent<EnemyBuffHost>() : nullptr;
    if (host) Punish(*enemy, *host);
}

void BuffAttackerPerk::Punish(EnemyFSM&, EnemyBuffHost& host) { host.AddBuff(*buff); }

void FreezePerk::Punish(EnemyFSM& enemy, EnemyBuffHost& host) {
    const bool tooStrong = dynamic_cast<BossBaseFSM*>(&enemy) || dynamic_cast<WalkingBossFSM*>(&enemy);
    if (Random::Value() > freezeChance || tooStrong || dynamic_cast<SniperModeEnemyFSM*>(&enemy)) return;
    BuffAttackerPerk::Punish(enemy, host);
    AudioManager::PlayAtPosition(AudioPlace::Enemy_Freeze, HeroPlace());
}

}  // namespace game
