#include "templates/player/items/weapons.h"

#include "engine/canvas/icons.h"
#include "game/weapons/modifications/weapon_modification_so.h"
#include "templates/player/items/model_icon.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

std::unique_ptr<PlayerWeapon> MakeWeapon(const WeaponKind& kind) {
    return MakeItem<PlayerWeapon>([&kind](PlayerWeapon& weapon) {
        weapon.id = weapon.icon = kind.id;
        weapon.name = kind.name;
        weapon.subtitle = {"loc_weapon", "WEAPON"};
        weapon.description = kind.description;
        weapon.rarity = static_cast<PlayerItem::RarityType>(kind.rarity);
        weapon.shopCost = kind.price;
        weapon.heroSpecific = kind.hero;
        weapon.prefab = &WeaponTemplate(kind);
    });
}

std::unique_ptr<PlayerWeaponUpgrade> MakeUpgrade(const PlayerWeapon& weapon, const WeaponKind& kind,
                                                 const WeaponUpgradeKind& upgrade) {
    return MakeItem<PlayerWeaponUpgrade>([&](PlayerWeaponUpgrade& item) {
        item.weapon = &weapon;
        item.id = item.icon = upgrade.id;
        item.name = upgrade.name;
        item.subtitle = weapon.ItemName();
        item.description = upgrade.description;
        item.rarity = PlayerItem::RarityType::Legendary;
        item.shopCost = upgrade.price;
        item.heroSpecific = kind.hero;
        for (const auto& modification : upgrade.modifications) item.upgrades.push_back(&*modification);
    });
}

}  // namespace

void AddWeapons(ItemsCollection2& items) {
    for (const WeaponKind& kind : WeaponKinds()) {
        Icons::Register(kind.id, [&kind](Drawing& drawing) { DrawModel(drawing, *kind.model()); });
        ItemsCollection2::PlayerWeaponWithChance& entry = items.weapons.emplace_back();
        entry.item = MakeWeapon(kind);
        // Shops offer the weapons that heroes have from the start only for a quest.
        entry.chanceWeight = kind.isDefault ? 0 : 1;
        for (const WeaponUpgradeKind& upgrade : kind.upgrades) {
            Icons::Register(upgrade.id, [&kind](Drawing& drawing) {
                DrawModel(drawing, *kind.model());
                DrawUpgradeMark(drawing);
            });
            entry.upgrades.push_back(MakeUpgrade(*entry.item, kind, upgrade));
        }
    }
}

PlayerWeapon* DefaultWeaponItemOf(HeroType hero) {
    return ItemsCatalogue().GetWeaponById(DefaultWeaponOf(hero).id);
}

}  // namespace game
