#pragma once
#include <functional>
#include <string>

#include "game/core/types/hero_id.h"
#include "game/weapons/attack/hero_leap.h"
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
class Material;
}

namespace game {

class PlayerSkinHost;

// The symbiont's attack: the hero leaps into an enemy as a goo, and for some seconds goes on in the enemy's
// body, with the enemy's weapon.
class WeaponSymbiontAttackElement final : public IWeaponAttackElement {
public:
    static constexpr const char* kSymbiontWeaponId = "weapon_blackgoosymbiont";

    // The hero breaks out of what he leapt into: true at the beginning, false when he is out.
    static inline Event<bool> EventCharacterJumpedOut;

    float damage = 1;
    float hitImpulse = 5;
    LeapCurves leap;
    float transformLifeTime = 8;  // seconds in a body
    float explosionRadius = 3;    // metres, of the burst that an upgraded weapon adds
    Vec3 jumpPos{0, 1.5f, 0};     // how far the goo rises over the hero when he breaks out
    Color timerBarColor = Color::Hex(0x8f74dd), timerColor = Color::Hex(0xb98aff);
    std::shared_ptr<Material> symbiontMaterial;  // of the enemy's body that the hero is in
    const Template *onJumpEffect = nullptr, *onLandEffect = nullptr, *symbiontTrail = nullptr,
                   *explosionVfx = nullptr;  // may be null

    // --- what only the inventory can do
    std::function<void(const std::string& id)> takeWeapon;
    std::function<bool()> hasWeaponUpgrade;
    std::function<void(PlayerSkinHost& host)> wearOwnSkin;

    HitType GetHitType() const override { return HitType::Indirect; }
    void Init(float maxDistance) override;
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

    static std::string GetStolenWeaponId(const std::string& enemyId);

private:
    Routine AttackRoutine(Vec3 initialPosition, InterfaceRef<IHittable> target);
    void LandOnEnemy(EnemyFSM& enemy, Vec3 initialPosition, Vec3 targetPos);
    void LandOn(IHittable& target, Vec3 initialPosition, Vec3 targetPos, Vec3 toTargetDir);
    void ReportHit(IHittable& target, Vec3 initialPosition, Vec3 targetPos);

    void TransformToEnemy(EnemyFSM& killed);
    void Burst();
    Routine FormRoutine();
    Routine JumpOutOfTransformedEnemy();
    Routine TransformBack();
    Routine JumpOutOfHittable();
    Routine JumpOut();
    void RestoreSymbiontWeapon();
    void Start(std::function<Routine()> routine);  // runs on the hero's object, so it ends with him

    std::optional<WeaponJumpAttackElementUtil> elementUtil_;
    Ref<EnemyFSM> transformedEnemy_;
    int form_ = 0;                    // number of the last body taken with this weapon; 0: none
    static inline int lastForm_ = 0;  // number of the last body taken at all
};

}  // namespace game
