#include "game/weapons/attack/ranged_element.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

namespace game {
namespace {

constexpr float kSize = 1.4f;  // factor on the model of the guards' pistol

std::shared_ptr<Mesh> PistolModel() {
    static const auto mesh = Mesh(*arms::Pistol().mesh).Move(glm::scale(Mat4(1), Vec3(kSize))).Share();
    return mesh;
}

void BuildPistol(SceneObject& weapon) {
    AddModel(weapon, PistolModel());
    AddGameplay(weapon, {.reach = 5, .delay = 0.15f, .cooldown = 0.85f}, Launches(kHeroBullet));
    AddVisual(weapon,
              Gun(weapon, arms::Pistol().muzzle * kSize, HitStyle::ShootPistol, AudioPlace::Shoot_Pistol));
}

}  // namespace

namespace weapons {
WeaponKind Pistol() {
    return {.id = "weapon_pistol",
            .name = "PISTOL",
            .description = "KEEPS THEM AWAY",
            .price = 300,
            .model = PistolModel,
            .build = BuildPistol,
            .upgrades = {
                {.id = "upgrade_pistol",
                 .name = "SHOCK ROUNDS",
                 .description = "SHOOTS FASTER",
                 .price = 350,
                 .modifications = {modifications::Stats({{WeaponModifyType::ProjectileToShoot, &kShockBullet},
                                                         {WeaponModifyType::AttackCooldown, 0.7f}}),
                                   modifications::Shocks()}}}};
}
}  // namespace weapons

}  // namespace game
