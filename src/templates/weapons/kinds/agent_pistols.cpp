#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/sequencers.h"
#include "game/weapons/visuals/dual_visuals.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// The agent has a pistol in each hand, and fires them in turn.
namespace game {
namespace {

constexpr float kPistolScale = 1.4f;  // factor on the model of the guards' pistol

std::shared_ptr<Mesh> AgentPistolsModel() {
    static const auto mesh = Mesh(*arms::Pistol().mesh).Move(glm::scale(Mat4(1), Vec3(kPistolScale))).Share();
    return mesh;
}

WeaponHandling Handling(SceneObject& weapon, BodyPart hand) {
    WeaponHandling handling =
        Gun(weapon, arms::Pistol().muzzle * kPistolScale, HitStyle::ShootBoth, AudioPlace::Shoot_Pistol);
    handling.hand = hand;
    handling.shake = ShakeType::Weak;
    return handling;
}

const Template kLeftPistol{"left pistol", [](SceneObject& weapon) {
                               AddModel(weapon, AgentPistolsModel());
                               AddVisual(weapon, Handling(weapon, BodyPart::HandL));
                           }};

void BuildAgentPistols(SceneObject& weapon) {
    AddModel(weapon, AgentPistolsModel());
    AddGameplay(weapon, {.reach = 4.5f, .delay = 0.13f, .cooldown = 0.75f}, Launches(kHeroBullet),
                [](WeaponGameplayController& gameplay) {
                    auto twoShots = std::make_unique<WeaponMultipleAttackSequencer>();
                    twoShots->shotsPerAttack = 2;
                    twoShots->timeBetweenShots = 0.12f;
                    gameplay.attacker.attackSequencer = std::move(twoShots);
                });
    AddVisual<WeaponVisualDuals>(weapon, Handling(weapon, BodyPart::HandR), [](WeaponVisualDuals& visual) {
        visual.alternateHandsInAttack = true;
        visual.twinPrefab = &kLeftPistol;
        visual.parts.positionGiver.shootPositionType = ShootPositionGiver::ShootPosition::FromWeaponCenter;
    });
}

}  // namespace

namespace weapons {
WeaponKind AgentPistols() {
    return {.id = "weapon_agentpistols",
            .name = "TWIN PISTOLS",
            .description = "TWO QUICK SHOTS",
            .hero = HeroType::outfit_agirl,
            .isDefault = true,
            .model = AgentPistolsModel,
            .build = BuildAgentPistols,
            .upgrades = {{.id = "upgrade_agentpistols",
                          .name = "FULL MAGAZINES",
                          .description = "FOUR SHOTS, NOT TWO",
                          .price = 350,
                          .modifications = {modifications::Stats({{WeaponModifyType::ShotsPerAttack, 4}})}}}};
}
}  // namespace weapons

}  // namespace game
