#pragma once
#include <vector>

#include "game/weapons/modifications/weapon_modification_so.h"
#include "game/weapons/stat_types.h"

namespace game {

// Changes numbers of a weapon once, and of each projectile right after its launch. A value takes the place of
// the old one; when a stat is listed twice, the later value counts.
class WeaponStatsModSO final : public WeaponModificationSO {
public:
    using WeaponModifyType = game::WeaponModifyType;
    using ProjectileModifyType = game::ProjectileModifyType;

    // What kind of value a stat has.
    enum class DataType : int32_t {
        Int = 0,
        Float = 1,
        ShootType = 2,
        SpreadStyle = 3,
        PlayerProjectileLink = 4,  // const Template*
        WeaponTargetingLink = 5,   // const WeaponTargetingSO*
    };
    static DataType GetDataTypeForWeaponModify(WeaponModifyType mod);
    static DataType GetDataTypeForProjectileModify(ProjectileModifyType mod);

    // One changed stat. Raises an error for a value that is not of the stat's kind.
    class ModifyElement {
    public:
        ModifyElement(WeaponModifyType type, StatValue data);
        ModifyElement(ProjectileModifyType type, StatValue data);

        bool WeaponModify() const { return weaponModify_; }  // false: the stat is a projectile's
        game::WeaponModifyType WeaponModifyType() const { return weaponType_; }
        game::ProjectileModifyType ProjectileModifyType() const { return projectileType_; }
        const StatValue& GetData() const { return data_; }

    private:
        bool weaponModify_;
        game::WeaponModifyType weaponType_{};
        game::ProjectileModifyType projectileType_{};
        StatValue data_;
    };

    WeaponStatsModSO() = default;
    explicit WeaponStatsModSO(std::vector<ModifyElement> modifies) : modifies(std::move(modifies)) {}

    std::vector<ModifyElement> modifies;

    void OnUpgradeApply(WeaponGameplayController& weapon) override;
    void OnProjectileLaunch(WeaponGameplayController& weapon, PlayerProjectile* projectile) override;
};

}  // namespace game
