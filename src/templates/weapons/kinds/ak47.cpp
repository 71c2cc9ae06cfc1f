#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/sequencers.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

std::shared_ptr<Mesh> Ak47Model() { return arms::AssaultRifle().mesh; }

void BuildAk47(SceneObject& weapon) {
    AddModel(weapon, Ak47Model());
    AddGameplay(weapon, {.reach = 5.5f, .delay = 0.15f, .cooldown = 1.25f}, Launches(kHeroBullet),
                [](WeaponGameplayController& gameplay) {
                    auto burst = std::make_unique<WeaponMultipleAttackSequencer>();
                    burst->shotsPerAttack = 4;
                    burst->attackSpreadStyle = SpreadStyle::Random;
                    burst->attackSpreadAngle = 24;
                    burst->timeBetweenShots = 0.08f;
                    gameplay.attacker.attackSequencer = std::move(burst);
                    gameplay.attacker.aimStopDelay = 0.02f;  // the hero lowers the rifle almost at once
                });
    WeaponHandling handling =
        Gun(weapon, arms::AssaultRifle().muzzle, HitStyle::ShootRifle, AudioPlace::Shoot_Rifle);
    handling.shake = ShakeType::Weak;
    AddVisual(weapon, std::move(handling));
}

}  // namespace

namespace weapons {
WeaponKind Ak47() {
    return {.id = "weapon_ak47",
            .name = "ASSAULT RIFLE",
            .description = "FOUR BULLETS AT ONCE",
            .rarity = 2,
            .price = 600,
            .model = Ak47Model,
            .build = BuildAk47,
            .upgrades = {{.id = "upgrade_ak47",
                          .name = "LIGHTNING COIL",
                          .description = "SHOCKS OTHERS TOO",
                          .price = 500,
                          .modifications = {
                              modifications::Stats({{WeaponModifyType::ProjectileToShoot, &kShockBullet}}),
                              modifications::ChainLightning(3)}}}};
}
}  // namespace weapons

}  // namespace game
