#include "game/spare/play/ammo_data.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/window/clipboard.h"

namespace game {

const std::vector<int>* WeaponsAmmoData::GetAmmoInfoByWeaponId(const std::string& weaponId) const {
    const auto found = std::ranges::find(WeaponAmmoData, weaponId, &game::WeaponAmmoData::WeaponId);
    return found == WeaponAmmoData.end() ? nullptr : &found->AmmoPerLevelData;
}

void WeaponAmmoDataSO::ToClipboard() const {
    nlohmann::ordered_json table = nlohmann::ordered_json::array();
    for (const WeaponAmmoData& weapon : WeaponsAmmoData.WeaponAmmoData)
        table.push_back({{"WeaponId", weapon.WeaponId}, {"AmmoPerLevelData", weapon.AmmoPerLevelData}});
    engine::SetClipboard(nlohmann::ordered_json{{"WeaponAmmoData", table}}.dump());
}

}  // namespace game
