#include "game/weapons/modifications/ally_mods.h"

#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/kinds/non_enemy.h"
#include "game/enemies/kinds/zombies.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/enemy_types.h"
#include "game/weapons/modifications/hero_blow.h"

namespace game {
namespace {
constexpr float kAttackCooldownForGemRush = 0.8f;  // seconds
constexpr float kZombifySoundDelay = 0.5f;

void PlaySoundAtHero(AudioPlace place) { AudioManager::PlayAtPosition(place, HeroPlace()); }

// In the gem rush these weapons have another pause between attacks. For the mind remote it is shorter than
// usual, for the claws longer.
void SetUpWeapon(WeaponGameplayController& weapon, bool isUpgrade) {
    if (isUpgrade) weapon.DisableIntrinsicMods();
    if (Gameplay::mode == GameModeType::GemRush)
        weapon.ApplyStatsModification(WeaponModifyType::AttackCooldown, kAttackCooldownForGemRush);
}
}  // namespace

// --- a living enemy becomes a friend

void HackBrainModSO::OnUpgradeApply(WeaponGameplayController& weapon) { SetUpWeapon(weapon, isUpgrade); }

void HackBrainModSO::OnHit(WeaponGameplayController&, PlayerProjectile*, IHittable* target) {
    EnemyFSM* enemy = LivingEnemy(target);
    if (!enemy) return;
    if (auto* loot = enemy->GetComponent<LootOnDeath>()) loot->DropLoot();
    Damageable& damageable = enemy->GetDamageable();
    if (!CanBeConverted(*enemy)) return Hurt(damageable, 1);

    auto& ally = enemy->Object().GetOrAddComponent<NonEnemyFSM>();
    ally.Init(*enemy, materialData, newTargetingMask, isUpgrade ? upgradeEmpower : 1);
    if (heartsPrefab) ally.AddHeart(*heartsPrefab, heartsHeight);
    PlaySoundAtHero(mindcontrolSound);
    SingletonHaptic::ForceHaptic(HapticType::MediumImpact);
    ally.StartRoutine(SuicideRoutine(&damageable));
}

void HackBrainModSO::Hurt(Damageable& damageable, float damage) const {
    PlaySoundAtHero(damageSound);
    damageable.GetHit({HitType::Indirect, PlayerTargetUnit::instance.Get(), damage, kUp});
}

Routine HackBrainModSO::SuicideRoutine(Ref<Damageable> damageable) {
    co_await Seconds(suicideTime);
    if (!damageable || damageable->Died()) co_return;
    Hurt(*damageable, suicideDamage);
    co_await Seconds(suicideTime * 0.5f);
    if (damageable && !damageable->Died()) Hurt(*damageable, std::max(suicideDamage, damageable->Health()));
}

// --- a dead enemy becomes a zombie

void ZombifyModSO::OnUpgradeApply(WeaponGameplayController& weapon) { SetUpWeapon(weapon, isUpgrade); }

void ZombifyModSO::OnHit(WeaponGameplayController&, PlayerProjectile*, IHittable* target) {
    auto* enemy = dynamic_cast<EnemyFSM*>(target);
    if (!enemy || enemy->Expired() || !enemy->Died() || !CanBeConverted(*enemy) || !zombieToSpawn) return;
    if (enemy->GetSkinHost()) enemy->GetSkinHost()->ToggleRenderers(false);
    auto& zombie = *Instantiate(*zombieToSpawn, nullptr, {enemy->Position()}).GetComponent<MyZombieFSM>();
    UnitsManager::instance->AddUnit(zombie);
    SingletonTimer::AddTimer(kZombifySoundDelay, &zombie,
                             [] { PlaySoundAtHero(AudioPlace::Plague_Zombify); });
    SingletonHaptic::ForceHaptic(HapticType::MediumImpact);
    zombie.StartRoutine(SuicideRoutine(zombie));
}

Routine ZombifyModSO::SuicideRoutine(MyZombieFSM& zombie) {
    for (const float seconds : {suicideTime, suicideTime * 0.5f}) {
        co_await Seconds(seconds);
        if (zombie.Died()) co_return;
        PlaySoundAtHero(AudioPlace::Enemy_Hit);
        HitByHero(zombie, HitType::Indirect, suicideDamage, kUp);
    }
}

}  // namespace game
