#include "game/weapons/modifications/weapon_stats_mod.h"

#include "engine/core/error.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/player_projectiles/player_projectile.h"

namespace game {
namespace {
using DataType = WeaponStatsModSO::DataType;
constexpr DataType kInt = DataType::Int, kFloat = DataType::Float;
constexpr DataType kWeaponKinds[kWeaponModifyTypes] = {DataType::ShootType,
                                                       kInt,
                                                       DataType::PlayerProjectileLink,
                                                       DataType::SpreadStyle,
                                                       kFloat,
                                                       kFloat,
                                                       kFloat,
                                                       kInt,
                                                       kInt,
                                                       kFloat,
                                                       DataType::WeaponTargetingLink,
                                                       kFloat,
                                                       kFloat,
                                                       kFloat,
                                                       kFloat,
                                                       kFloat,
                                                       kFloat,
                                                       kInt,
                                                       kFloat};
constexpr DataType kProjectileKinds[kProjectileModifyTypes] = {kFloat, kInt, kInt, kInt,  kFloat,
                                                               kInt,   kInt, kInt, kFloat};

template <size_t Count, typename Stat>
DataType KindOf(const DataType (&kinds)[Count], Stat mod) {
    const auto index = static_cast<size_t>(static_cast<uint32_t>(mod));
    if (index >= Count) throw Error("mod " + std::to_string(static_cast<int32_t>(mod)) + " is out of range");
    return kinds[index];
}

const std::type_info& TypeOf(DataType kind) {
    switch (kind) {
        case DataType::Int:
            return typeid(int);
        case DataType::Float:
            return typeid(float);
        case DataType::ShootType:
            return typeid(ShootType);
        case DataType::SpreadStyle:
            return typeid(SpreadStyle);
        case DataType::PlayerProjectileLink:
            return typeid(const Template*);
        case DataType::WeaponTargetingLink:
            return typeid(const WeaponTargetingSO*);
    }
    throw Error("dataType " + std::to_string(static_cast<int32_t>(kind)) + " is out of range");
}

void CheckKind(const StatValue& data, DataType kind) {
    if (data.type() != TypeOf(kind))
        throw Error("a stat of type " + TypeName(TypeOf(kind)) + " was given a " + TypeName(data.type()));
}
}  // namespace

DataType WeaponStatsModSO::GetDataTypeForWeaponModify(game::WeaponModifyType mod) {
    return KindOf(kWeaponKinds, mod);
}
DataType WeaponStatsModSO::GetDataTypeForProjectileModify(game::ProjectileModifyType mod) {
    return KindOf(kProjectileKinds, mod);
}

WeaponStatsModSO::ModifyElement::ModifyElement(game::WeaponModifyType type, StatValue data)
    : weaponModify_(true), weaponType_(type), data_(std::move(data)) {
    CheckKind(data_, GetDataTypeForWeaponModify(type));
}
WeaponStatsModSO::ModifyElement::ModifyElement(game::ProjectileModifyType type, StatValue data)
    : weaponModify_(false), projectileType_(type), data_(std::move(data)) {
    CheckKind(data_, GetDataTypeForProjectileModify(type));
}

void WeaponStatsModSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    for (const ModifyElement& element : modifies)
        if (element.WeaponModify())
            weapon.ApplyStatsModification(element.WeaponModifyType(), element.GetData());
}

void WeaponStatsModSO::OnProjectileLaunch(WeaponGameplayController&, PlayerProjectile* projectile) {
    if (!projectile || projectile->Expired()) return;
    for (const ModifyElement& element : modifies)
        if (!element.WeaponModify())
            projectile->ApplyModification(element.ProjectileModifyType(), element.GetData());
}

}  // namespace game
