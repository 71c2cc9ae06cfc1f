#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

std::shared_ptr<Mesh> Model() {
    static const auto mesh = ModelOf(kShuriken);
    return mesh;
}

void Build(SceneObject& weapon) {
    AddModel(weapon, Model());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.24f, .cooldown = 1.2f}, Launches(kShuriken));
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Shoot_Kunai}, GrowsBack);
}

}  // namespace

WeaponKind weapons::Shuriken() {
    return {.id = "weapon_shuriken",
            .name = "SHURIKEN",
            .subtitle = "Jumps on to two more",
            .rarity = 2,
            .price = 500,
            .model = Model,
            .build = Build,
            .upgrades = {{.id = "upgrade_shuriken",
                          .name = "HUNGRY STAR",
                          .subtitle = "Shuriken",
                          .description = "Jumps on to five more",
                          .price = 400,
                          .modifications = {modifications::Stats({{ProjectileModifyType::BouncesN, 5}})}}}};
}

}  // namespace game
