#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

std::shared_ptr<Mesh> Model() {
    static const auto mesh = ModelOf(kFireball);
    return mesh;
}

void Build(SceneObject& weapon) {
    static const auto effect = modifications::Burns();
    AddModel(weapon, Model());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.26f, .cooldown = 1.2f}, Launches(kFireball),
                Carries(effect));
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Fireball_Shoot}, GrowsBack);
}

}  // namespace

WeaponKind weapons::Fireball() {
    return {.id = "weapon_fireball",
            .name = "FIREBALL",
            .subtitle = "Nothing is left to find",
            .rarity = 2,
            .price = 450,
            .model = Model,
            .build = Build,
            .upgrades = {{.id = "upgrade_fireball",
                          .name = "BACKDRAFT",
                          .subtitle = "Fireball",
                          .description = "Every hit is a blast",
                          .price = 400,
                          .modifications = {modifications::Explodes(1.8f)}}}};
}

}  // namespace game
