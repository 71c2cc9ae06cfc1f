#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/target_checkers.h"
#include "game/weapons/visuals/aimers.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"

// A sniper rifle with a long range and a slow shot. A red ray shows its target first. The shot passes through
// all enemies on its line.
namespace game {
namespace {

std::shared_ptr<Mesh> SleekhandAwpModel() { return arms::SniperRifle().mesh; }

const WeaponTargetingSO* XRayScope() {
    static WeaponTargetingSO scope;
    if (!scope.targeting) scope.targeting = std::make_unique<ThroughWallsTargeting>();
    return &scope;
}

void BuildSleekhandAwp(SceneObject& weapon) {
    AddModel(weapon, SleekhandAwpModel());
    auto shot = ShootsRays(true);
    shot->hitImpulse = 7;
    AddGameplay(weapon, {.reach = 7.5f, .delay = 0.55f, .cooldown = 0.8f}, std::move(shot));
    WeaponHandling handling =
        Gun(weapon, arms::SniperRifle().muzzle, HitStyle::Snipe, AudioPlace::Sniper_Supressor);
    handling.twoHanded = true;
    AddVisual(weapon, std::move(handling), [&](WeaponVisual& visual) {
        constexpr Color kWarning = Color::Hex(0xff3b3b, 0.7f);
        SceneObject& muzzle = *weapon.Find("Muzzle");
        auto aimer = std::make_unique<WeaponAimerIKWithTrail>();
        aimer->aimTransform = &weapon;
        aimer->shootPoint = &muzzle;
        aimer->onPreHitColor = kWarning;
        aimer->trailFadeDelay = 0.42f;  // just before the shot
        aimer->trailFadeTime = 0.1f;
        aimer->trail = AddRay(muzzle, kWarning);
        visual.parts.aimer = std::move(aimer);
    });
}

}  // namespace

namespace weapons {
WeaponKind SleekhandAwp() {
    return {.id = "weapon_sleekhandawp",
            .name = "SLEEK RIFLE",
            .description = "ONE SHOT FOR A WHOLE ROW",
            .hero = HeroType::outfit_sleekhand,
            .isDefault = true,
            .model = SleekhandAwpModel,
            .build = BuildSleekhandAwp,
            .upgrades = {{.id = "upgrade_sleekhandawp",
                          .name = "X-RAY SCOPE",
                          .description = "NO WALL HIDES THEM",
                          .price = 450,
                          .modifications = {
                              modifications::Stats({{WeaponModifyType::WeaponTargeting, XRayScope()}})}}}};
}
}  // namespace weapons

}  // namespace game
