#include "game/player/inventory/player_inventory.h"

#include "game/base/game_update_service.h"
#include "game/core/save/states_hero.h"

namespace game {

void PlayerInventory::OnCreated() {
    // Items may have changed with the new version: the run starts with empty hands, once.
    constexpr auto service = GameUpdateService::GameService::PlayerInventory;
    if (!GameUpdateService::IsServiceNeedUpdate(service)) return;
    ClearPrefs();
    GameUpdateService::CommitUpdate(service);
}

void PlayerInventory::ClearPrefs() {
    PlayerInventoryItemsState& items = *PlayerInventoryItemsState::instance;
    items.CurrentWeapon.SetValue("");
    for (auto& perk : items.Perks) perk.SetValue("");
    for (auto& upgrade : items.Upgrades) upgrade.SetValue("");

    CharacterState& character = *CharacterState::instance;
    character.Health.Clear();
    character.Armor.Clear();
    character.Cheated.SetValue(false);
    character.Ammo.SetValue(0);
    character.ReviveUsed.SetValue(false);
    character.ImposterReviveUsed.SetValue(false);
    character.ZombieReviveUsed.SetValue(false);
}

void PlayerInventory::SaveHealth(float health, float armor) {
    CharacterState::instance->Health.SetValue(health);
    CharacterState::instance->Armor.SetValue(armor);
}

void PlayerInventory::GetHealthArmor(float& health, float& armor) const {
    health = CharacterState::instance->Health.Value();
    armor = CharacterState::instance->Armor.Value();
}

void PlayerInventory::SetHealthArmorDefault(float healthDefault, float armorDefault) {
    CharacterState::instance->Health.SetDefaultValue(healthDefault);
    CharacterState::instance->Armor.SetDefaultValue(armorDefault);
}

void PlayerInventory::SaveCheatDeathMark(bool used) { CharacterState::instance->Cheated.SetValue(used); }
bool PlayerInventory::GetCheatDeathMark() const { return CharacterState::instance->Cheated.Value(); }

}  // namespace game
