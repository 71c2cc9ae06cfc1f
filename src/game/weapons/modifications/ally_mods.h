#pragma once
#include "engine/routines/routine.h"
#include "game/core/look/colorify_material_data.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/unit_role.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
struct Template;
}

namespace game {

class Damageable;
class MyZombieFSM;

// Turns an enemy into the hero's friend, who does not live long.
class HackBrainModSO final : public WeaponModificationSO {
public:
    bool isUpgrade = false;
    float upgradeEmpower = 1.5f;  // factor on the friend's speed, with the upgrade
    float suicideTime = 8;        // seconds until the friend is hurt; he dies half that time later
    float suicideDamage = 1;
    float heartsHeight = 1.1f;  // metres over the friend's chest
    ColorifyMaterialData materialData{0.5f, 0.45f, 0.05f, 0.3f};
    UnitRole newTargetingMask = UnitRole::Enemy;  // whom the friend attacks
    const Template* heartsPrefab = nullptr;
    AudioPlace damageSound = AudioPlace::Enemy_Hit;
    AudioPlace mindcontrolSound = AudioPlace::Plague_Zombify;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    void Hurt(Damageable& damageable, float damage) const;
    Routine SuicideRoutine(Ref<Damageable> damageable);
};

// Where the weapon has killed an enemy, a zombie rises who fights for the hero for a while.
class ZombifyModSO final : public WeaponModificationSO {
public:
    bool isUpgrade = false;
    float suicideTime = 8;  // seconds until the zombie is hurt; he is hurt once more half that time later
    float suicideDamage = 1;
    const Template* zombieToSpawn = nullptr;  // with a MyZombieFSM

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine SuicideRoutine(MyZombieFSM& zombie);
};

}  // namespace game
