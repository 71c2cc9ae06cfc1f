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
    const Template* prefab = nullptr;  // with both

    PlayerItemShopInfo GetShopInfo() const override { return {}; }  // its card has the name alone
    // It takes the place of the one that waits for him.
    void Bought() override;

    // Of a copy; an error for the one of the catalogue.
    WeaponGameplayController& Gameplay() const;
    WeaponVisual& Visual() const;

    // Copies that are only looked at, in the hands of a hero in the menus, or of the sniper.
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

// Makes one weapon better, whenever the hero holds that one.
class PlayerWeaponUpgrade : public PlayerItem {
public:
    const PlayerWeapon* weapon = nullptr;  // of the catalogue
    std::vector<IWeaponModification*> upgrades;

    void Apply() override;
};

// Brings a perk along.
class PlayerWeaponToPerkUpgrade : public PlayerWeaponUpgrade {
public:
    PlayerPerk* aditionalPerk = nullptr;

    void Bought() override;
};

}  // namespace game
