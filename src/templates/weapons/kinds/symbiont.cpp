#include "engine/render/material.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_weapon.h"
#include "game/weapons/attack/symbiont_element.h"
#include "templates/core/figures/part_shapes.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_effects.h"
#include "templates/weapons/weapon_kind.h"

// The symbiont, a living goo: the hero leaps at enemies instead of swinging a weapon.
namespace game {
namespace {

std::shared_ptr<Mesh> SymbiontModel() {
    static const auto mesh = [] {
        Mesh goo = parts::Ball(0.3f, Color::Hex(0x1f1b30));
        goo.Add(parts::Ball(0.12f, Color::Hex(0x8f74dd)), {0.07f, 0.1f, 0.06f});
        for (int i = 0; i < 4; ++i)
            goo.Add(shapes::Cone(0.06f, 0, 0.22f, 6).Paint(Color::Hex(0x1f1b30)), {0, 0.02f, 0.12f},
                    {70, static_cast<float>(i) * 28 - 42, 0});
        return goo.Share();
    }();
    return mesh;
}

void TakeWeapon(const std::string& id) {
    if (PlayerWeapon* weapon = ItemsCatalogue().GetWeaponById(id))
        PlayerInventory::instance->TakeItem(*weapon, true, false);
}

void BuildSymbiont(SceneObject& weapon) {
    AddModel(weapon, SymbiontModel());
    auto leap = std::make_shared<WeaponSymbiontAttackElement>();
    leap->leap = {.heightMax = 1.6f, .flyTime = 0.32f};
    leap->damage = 2;
    leap->symbiontMaterial = std::make_shared<Material>("surface", Color::Hex(0x7a63c9));
    leap->onJumpEffect = leap->onLandEffect = &kGooSplash;
    leap->symbiontTrail = &kGooTrail;
    leap->explosionVfx = &kGooBurst;
    leap->takeWeapon = TakeWeapon;
    leap->hasWeaponUpgrade = [] { return PlayerInventory::instance->HasWeaponUpgrade(); };
    leap->wearOwnSkin = [](PlayerSkinHost& host) {
        HeroSkins().GetSkinFromType(HeroManager::GetSelected()).SetWithoutWeapon(host);
    };
    AddGameplay(weapon, {.reach = 3.4f, .delay = 0.15f, .cooldown = 0.5f}, std::move(leap));
    AddVisual(weapon, {.style = HitStyle::Cast});
}

}  // namespace

namespace weapons {
WeaponKind Symbiont() {
    return {.id = "weapon_blackgoosymbiont",
            .name = "SYMBIONT",
            .description = "TAKES OVER BODIES",
            .hero = HeroType::outfit_blackgoo,
            .isDefault = true,
            .model = SymbiontModel,
            .build = BuildSymbiont,
            .upgrades = {{.id = "upgrade_symbiont",
                          .name = "WILD GOO",
                          .description = "A BLAST WITH EACH NEW BODY",
                          .price = 400,
                          .modifications = {modifications::SymbiontBurst()}}}};
}
}  // namespace weapons

}  // namespace game
