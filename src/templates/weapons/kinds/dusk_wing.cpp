#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/reloaders.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// Flies round the room and comes back; until then his hand is empty.
namespace game {
namespace {

std::shared_ptr<Mesh> Model() {
    static const auto mesh = ModelOf(kBoomerang);
    return mesh;
}

void Build(SceneObject& weapon) {
    AddModel(weapon, Model());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.26f}, Launches(kBoomerang),
                [](WeaponGameplayController& gameplay) {
                    gameplay.reloader = std::make_unique<WeaponReloaderBoomerang>();
                });
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Throw}, GrowsBack);
}

}  // namespace

WeaponKind weapons::DuskWing() {
    return {.id = "weapon_duskwing",
            .name = "DUSK WING",
            .subtitle = "Always comes back",
            .hero = HeroType::outfit_duskcape,
            .isDefault = true,
            .model = Model,
            .build = Build,
            .upgrades = {
                {.id = "upgrade_duskwing",
                 .name = "SPRING EDGE",
                 .subtitle = "Dusk wing",
                 .description = "Bounces off three more walls",
                 .price = 400,
                 .modifications = {modifications::Stats({{ProjectileModifyType::BoomerangBouncesN, 3}})}}}};
}

}  // namespace game
