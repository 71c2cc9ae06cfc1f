#include "game/player/inventory/player_weapon.h"

#include "game/base/log.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_perk.h"

namespace game {

PlayerItemShopInfo PlayerWeapon::GetShopInfo() const { return {"", PlayerItem::GetShopInfo().Sprite}; }

void PlayerWeapon::Build(SceneObject& object) const {
    if (prefab) prefab->build(object);
}

void PlayerWeapon::OnPostInstantiate() {}

void PlayerWeapon::OnPreClear() {}

void PlayerWeaponUpgrade::Apply() {
    const PlayerWeapon* weapon = PlayerInventory::instance->CurrentWeaponInstance();
    if (!weapon) return DLog::Error("No weapon I can upgrade");
}

void PlayerWeaponToPerkUpgrade::Bought() { PlayerInventory::instance->TakeItem(*aditionalPerk, true, false); }

}  // namespace game
