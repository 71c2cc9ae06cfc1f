#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"

// What he finds on a demolition man.
namespace game {
namespace {

std::shared_ptr<Mesh> Model() {
    static const auto mesh = ModelOf(kArcingGrenade);
    return mesh;
}

void Build(SceneObject& weapon) {
    AddModel(weapon, Model());
    AddGameplay(weapon, {.reach = 5.5f, .delay = 0.28f, .cooldown = 1.6f}, Launches(kArcingGrenade));
    AddVisual(weapon, {.style = HitStyle::Throw, .soundOfHit = AudioPlace::Throw}, GrowsBack);
}

}  // namespace

WeaponKind weapons::Demolition() {
    return {.id = "weapon_demolition_blackgoo",
            .name = "GRENADES",
            .subtitle = "Over every wall",
            .hero = HeroType::outfit_blackgoo,
            .price = 400,
            .model = Model,
            .build = Build};
}

}  // namespace game
