#pragma once
#include <vector>

#include "game/player/inventory/player_item.h"

namespace game {

class CharacterAnimations;
class IWeaponModification;
class PlayerPerk;
class PlayerSkinHost;
class WeaponGameplayController;
class WeaponVisual;

// A weapon. Its copy is an object with a WeaponGameplayController and a WeaponVisual; the visual puts it into
// the hero's hand.
class PlayerWeapon : public PlayerPersistentItem {
public:
    const Template* prefab = nullptr;  // has both components

    PlayerItemShopInfo GetShopInfo() const override { return {}; }  // a weapon's card has no description
    // In the main game, drops the weapon that was kept for the selected hero, since this one replaces it.
    void Bought() override;

    // Only a copy has these two; the catalogue's instance has no object.
    WeaponGameplayController& Gameplay() const;
    WeaponVisual& Visual() const;

    // Make copies that don't shoot, for a hero shown in a menu and for the hero behind the sniper rifle.
    static PlayerWeapon& CreateWeaponForUI(const PlayerWeapon& weapon, PlayerSkinHost& skinHost,
                                           CharacterAnimations& animations);
    static PlayerWeapon& CreateWeaponSniperRifle(const PlayerWeapon& weapon, PlayerSkinHost& skinHost,
                                                 CharacterAnimations& animations);

protected:
    SceneObject* GetParent() const override { return nullptr; }
    void Build(SceneObject& object) const override;
    void OnPostInstantiate() override;
    void OnPreClear() override;
};

// Improves one weapon, whenever the hero holds it.
class PlayerWeaponUpgrade : public PlayerItem {
public:
    const PlayerWeapon* weapon = nullptr;  // belongs to the catalogue
    std::vector<IWeaponModification*> upgrades;

    void Apply() override;
};

// An upgrade that also gives the hero a perk when it is bought.
class PlayerWeaponToPerkUpgrade : public PlayerWeaponUpgrade {
public:
    PlayerPerk* aditionalPerk = nullptr;

    void Bought() override;
};

}  // namespace game
