#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

std::shared_ptr<Mesh> Model() {
    static const auto mesh = ModelOf(kPotion);
    return mesh;
}

void Build(SceneObject& weapon) {
    static const auto effect = modifications::Poisons();
    AddModel(weapon, Model());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.26f, .cooldown = 1.5f}, Launches(kPotion),
                Carries(effect));
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Throw}, GrowsBack);
}

}  // namespace

WeaponKind weapons::Potion() {
    return {.id = "weapon_potion",
            .name = "STRANGE POTION",
            .subtitle = "Small bottle, big belly",
            .rarity = 2,
            .price = 450,
            .model = Model,
            .build = Build,
            .upgrades = {{.id = "upgrade_potion",
                          .name = "CONTAGION",
                          .subtitle = "Strange potion",
                          .description = "Who bursts infects the others",
                          .price = 400,
                          .modifications = {modifications::Poisons(true)}}}};
}

}  // namespace game
