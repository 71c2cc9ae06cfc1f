#include "game/core/types/hero_type.h"
#include "game/weapons/attack/drone_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/companions/companions.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

// A drone that shoots, and a baton for enemies who come near.
namespace game {
namespace {

std::shared_ptr<Mesh> DroneBatonModel() {
    static const auto mesh = [] {
        Mesh baton = shapes_of::Rod(Color::Hex(0x26352c), 0.045f, {0, -0.1f, 0}, {0, 0.14f, 0});
        baton.Add(shapes_of::Rod(Color::Hex(0x7cff5a), 0.06f, {0, 0.2f, 0}, {0, 0.6f, 0}));
        return baton.Add(shapes_of::Rod(Color::Hex(0x26352c), 0.035f, {0, 0.1f, 0}, {0, 0.1f, 0.2f})).Share();
    }();
    return mesh;
}

void BuildDroneBaton(SceneObject& weapon) {
    AddModel(weapon, DroneBatonModel());
    auto strike = std::make_shared<WeaponMeleePlusDroneElement>();
    strike->dronePrefab = &kPlayerDrone;
    AddGameplay(weapon, {.reach = 1.4f, .delay = 0.16f, .cooldown = 0.9f}, std::move(strike));
    AddVisual(weapon, {.style = HitStyle::Stab, .soundOfOrder = AudioPlace::Club, .trace = &kSlashTrace});
}

}  // namespace

namespace weapons {
WeaponKind DroneBaton() {
    return {.id = "weapon_dronebaton",
            .name = "BATON AND DRONE",
            .description = "THE DRONE SHOOTS TOO",
            .hero = HeroType::outfit_trigoggle,
            .isDefault = true,
            .model = DroneBatonModel,
            .build = BuildDroneBaton,
            .upgrades = {{.id = "upgrade_dronebaton",
                          .name = "LONG ANTENNA",
                          .description = "THE DRONE SEES FURTHER",
                          .price = 350,
                          .modifications = {modifications::Stats({{WeaponModifyType::Range, 7.5f}})}}}};
}
}  // namespace weapons

}  // namespace game
