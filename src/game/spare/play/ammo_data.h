#pragma once
#include <string>
#include <vector>

namespace game {

// How many shots a weapon has in each level of a run.
struct WeaponAmmoData {
    std::string WeaponId;
    std::vector<int> AmmoPerLevelData;
};

struct WeaponsAmmoData {
    std::vector<game::WeaponAmmoData> WeaponAmmoData;

    // Null for a weapon that isn't in the table.
    const std::vector<int>* GetAmmoInfoByWeaponId(const std::string& weaponId) const;
};

// The table, as designers edit it.
struct WeaponAmmoDataSO {
    game::WeaponsAmmoData WeaponsAmmoData;

    void ToClipboard() const;  // as JSON in one line, for the remote configuration
};

}  // namespace game
