#pragma once
#include <memory>
#include <vector>

#include "engine/core/interface_ref.h"
#include "engine/scene/component.h"
#include "game/core/sound/audio_places.h"
#include "game/weapons/modifications/weapon_modification_so.h"

namespace engine {
class Rigidbody;
class SpriteRenderer;
struct Sprite;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;

// Lets a dead body twitch for a second.
class EnemyRagdollElectrifier final : public Component {
public:
    void Init(EnemyFSM& target, const Template* electrify);
    void OnPhysicsStep() override;

private:
    Ref<Rigidbody> shakeTarget1_, shakeTarget2_;
};

// Hurts by electricity instead of the projectile. With `chainLightning` it jumps on from enemy to enemy.
class ShakeOnHitModSO final : public WeaponModificationSO {
public:
    const Template* electrifyEffect = nullptr;  // on an enemy whom the weapon has killed
    AudioPlace audioPlaceElectrify = AudioPlace::MP5_Electrify;
    bool chainLightning = false;
    int bounceAmount = 3;
    float bounceDistance = 4;  // metres of each jump
    std::vector<std::shared_ptr<Sprite>> lightningSprites;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override;
    void OnHit(WeaponGameplayController& weapon, PlayerProjectile* projectile, IHittable* target) override;

private:
    void Electrify(WeaponGameplayController& weapon, IHittable& target);
    Routine ElectrifyRoutine(EnemyFSM& enemy, Ref<WeaponGameplayController> weapon);
    void CreateChain(IHittable& from, IHittable& to);
    Routine ChainRoutine(SpriteRenderer& trail, InterfaceRef<IHittable> from, InterfaceRef<IHittable> to);
};

}  // namespace game
