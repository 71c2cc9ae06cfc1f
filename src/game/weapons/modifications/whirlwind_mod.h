#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/sound/audio_places.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
class Material;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;
class EnemyHold;
class IEffect;

// Turns a wave weapon into a whirlwind: it lifts the enemy whom it hits, sucks in the enemies around, strikes
// them all, and flings most of them away.
class GlowbrandForceSO final : public WeaponModificationSO {
public:
    // --- of the weapon
    int newAnimStyle = 0;
    float newAttackCD = 2;                  // seconds
    float newAttackDistance = 4;            // metres
    std::shared_ptr<IEffect> preHitEffect;  // plays when the hero draws back

    // --- the pull
    float pullDistance = 4.5f;     // metres in which enemies are sucked in
    float collectionTime = 0.4f;   // seconds in which further enemies are sucked in
    float pullHeight = 1.2f;       // metres that the enemies are lifted
    float pullMinDistance = 1.3f;  // metres before the hero at which the enemies stop
    float pullStartSpeed = 4;      // metres a second
    float pullTime = 0.3f;         // seconds in which the pull's speed doubles
    // Of the disc that flashes over the reach; nothing else may use this material.
    std::shared_ptr<Material> zoneMaterial;
    AudioPlace audioPlaceForce = AudioPlace::Glowbrand_Force;

    // --- the strike
    float hitTime = 0.8f;      // seconds from the weapon's hit to this strike
    float damage = 2;          // to each enemy in the whirlwind
    float hitImpulse = 6;      // of the push: metres a second for each metre between the hero and an enemy
    float pushStartSpeed = 6;  // metres a second, for PushBack()
    const Template* oldWhirlwind = nullptr;
    AudioPlace audioPlaceHit = AudioPlace::Strike_glowbrand;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    struct Pulled {
        Ref<EnemyFSM> enemy;
        float floor = 0;  // height of the floor on which the enemy stood
        std::shared_ptr<EnemyHold> hold;
    };
    using Weapon = Ref<WeaponGameplayController>;

    void FlashZone() const;
    bool IsPulled(const EnemyFSM& enemy) const;
    void PullIn(EnemyFSM& enemy, Vec3 direction);
    Routine PullRoutine(EnemyFSM& enemy);
    Routine CollectionRoutine(Weapon weapon);
    Routine AttackRoutine(Weapon weapon);
    void PlayWhirlwindFx(const Weapon& weapon) const;
    void StartPushingBack(const std::vector<Pulled>& struck) const;

    std::vector<Pulled> pulledEnemies_;
};

}  // namespace game
