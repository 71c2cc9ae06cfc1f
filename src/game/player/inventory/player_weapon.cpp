#include "game/player/inventory/player_weapon.h"

#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_perk.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {

WeaponGameplayController& PlayerWeapon::Gameplay() const { return *GetComponent<WeaponGameplayController>(); }
WeaponVisual& PlayerWeapon::Visual() const { return *GetComponent<WeaponVisual>(); }

void PlayerWeapon::Bought() {
    if (CurrentFlow() == LevelFlowType::Core)
        HeroManager::instance->ClearWeaponUnlocked(HeroManager::GetSelected());
}

void PlayerWeapon::Build(SceneObject& object) const { prefab->build(object); }

void PlayerWeapon::OnPostInstantiate() {
    const auto& weapon = static_cast<const PlayerWeapon&>(*GetInstance());
    const Character& hero = *Character::instance;
    weapon.Visual().InitAndPlace(&weapon.Gameplay(), hero.Animations(), hero.SkinHost());
    weapon.Gameplay().Init(weapon.Visual());
    if (AttackerModule::instance) AttackerModule::instance->SetWeapon(&weapon.Gameplay(), id);
}

void PlayerWeapon::OnPreClear() { static_cast<const PlayerWeapon&>(*GetInstance()).Visual().DestroySelf(); }

PlayerWeapon& PlayerWeapon::CreateWeaponForUI(const PlayerWeapon& weapon, PlayerSkinHost& skinHost,
                                              CharacterAnimations& animations) {
    PlayerWeapon& shown = CreateWeaponSniperRifle(weapon, skinHost, animations);
    shown.Visual().SetAsUI();
    return shown;
}

PlayerWeapon& PlayerWeapon::CreateWeaponSniperRifle(const PlayerWeapon& weapon, PlayerSkinHost& skinHost,
                                                    CharacterAnimations& animations) {
    auto& shown = static_cast<PlayerWeapon&>(weapon.GenerateItem(nullptr));
    shown.Visual().InitAndPlace(nullptr, animations, skinHost);
    Destroy(shown.Gameplay());
    return shown;
}

void PlayerWeaponUpgrade::Apply() {
    const PlayerWeapon* weapon = PlayerInventory::instance->CurrentWeaponInstance();
    if (!weapon) return DLog::Error("No weapon I can upgrade");
    weapon->Gameplay().UpgradeWith(upgrades);
}

void PlayerWeaponToPerkUpgrade::Bought() { PlayerInventory::instance->TakeItem(*aditionalPerk, true, true); }

}  // namespace game
