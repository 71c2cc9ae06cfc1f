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

// Turns an enemy into a friend, who does not live long.
class HackBrainModSO final : public WeaponModificationSO {
public:
    bool isUpgrade = false;
    float upgradeEmpower = 1.5f;  // how much faster an upgraded friend is
    float suicideTime = 8;        // seconds until it hurts him first; half as long later he falls
    float suicideDamage = 1;
    float heartsHeight = 1.1f;  // units over his chest
    ColorifyMaterialData materialData{0.5f, 0.45f, 0.05f, 0.3f};
    UnitRole newTargetingMask = UnitRole::Enemy;  // whom he attacks
    const Template* heartsPrefab = nullptr;
    AudioPlace damageSound = AudioPlace::Enemy_Hit;
    AudioPlace mindcontrolSound = AudioPlace::Plague_Zombify;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    void Hurt(Damageable& damageable, float damage) const;
    Routine SuicideRoutine(Ref<Damageable> damageable);
};

// Where the weapon has killed somebody, a zombie rises who fights for the hero for a while.
class ZombifyModSO final : public WeaponModificationSO {
public:
    bool isUpgrade = false;
    float suicideTime = 8;  // seconds until it hurts him first; then half as long
    float suicideDamage = 1;
    const Template* zombieToSpawn = nullptr;  // with a MyZombieFSM

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    Routine SuicideRoutine(MyZombieFSM& zombie);
};

}  // namespace game
