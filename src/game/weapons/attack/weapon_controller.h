#pragma once
#include <memory>
#include <span>

#include "engine/scene/component.h"
#include "game/weapons/attack/upgraders.h"
#include "game/weapons/attack/weapon_attacker.h"

namespace game {

// How a weapon of the hero works: five parts that its template chooses and tunes.
class WeaponGameplayController final : public Component {
public:
    std::unique_ptr<IWeaponTargetChecker> targetChecker;
    WeaponAttacker attacker;
    std::unique_ptr<IWeaponReloader> reloader;
    std::unique_ptr<IWeaponMagneter> magneter;
    std::unique_ptr<WeaponUpgrader> upgrader = std::make_unique<WeaponModificationUpgrader>();

    Event<> EventModified;  // the weapon's numbers have changed

    // To be called once, when the weapon is in the hero's hand.
    void Init(const IShootPositionGiver& positionGiver);

    IHittable* FindPotentialTarget(Vec3 fromPosition) {
        return targetChecker->FindPotentialTarget(fromPosition);
    }
    bool CanAttack(IHittable& target, Vec3 myPosition) const;
    void StartAttack(IHittable& target);
    void StopAllAttacks() { attacker.StopAllAttacks(); }

    bool IsRanged() const { return attacker.IsRanged(); }
    HitType GetHitType() const { return attacker.GetHitType(); }
    float GetDistance() const { return targetChecker->GetDistance(attacker.attackDelay); }
    bool IsMagnetic() const;
    Vec2 GetMagneticForce(const EnemyFSM& enemy, Vec3 playerPosition) const;

    void UpgradeWith(std::span<IWeaponModification* const> upgrades) { upgrader->UpgradeWith(upgrades); }
    void DisableIntrinsicMods() { upgrader->DisableIntrinsicMods(); }
    void ApplyStatsModification(WeaponModifyType type, const StatValue& value);

    void OnLateFrame() override;

private:
    void OnAttackStarted(IHittable*) { reloader->StartReload(); }
};

}  // namespace game
