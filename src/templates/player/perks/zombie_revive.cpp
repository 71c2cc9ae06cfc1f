#include "game/core/types/hero_type.h"
#include "game/player/perks/revive_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

// The perk creates the effect above the hero and to his right. This moves the earth down onto the hero.
constexpr Vec3 kOntoHim{-0.5f, -1.8f, 0};
constexpr float kEarthDelay = 1.2f;  // seconds

const Template kEarth{"Grave", [](SceneObject& object) {
                          SceneObject& earth = object.AddChild("Earth");
                          earth.SetLocalPosition(kOntoHim);
                          AddCloud(earth, Color::Hex(0x8fb35c), 1.3f);
                      }};

void DrawZombieRevive(Drawing& d) {
    d.Fill(C::Ellipse(50, 16, 46, 13), Color::Hex(0x8A5A3A), Color::Hex(0x55331E));
    const Color skin = Color::Hex(0x9CCB6B), dark = Color::Hex(0x5E8A3A);
    d.Fill(C::RoundRect(38, 14, 24, 42, 6), skin, dark);
    d.Fill(C::RoundRect(30, 44, 40, 26, 10), skin, dark);
    for (const float x : {30.0f, 41.0f, 52.0f, 61.0f})
        d.Fill(C::RoundRect(x, 60, 9, x > 35 && x < 60 ? 34.0f : 28.0f, 4), skin, dark);
    d.Fill(C::RoundRect(66, 40, 10, 24, 4).Turned(35, {70, 50}), skin, dark);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry ZombieRevive() {
    return MakePerk<ZombieRevivePerk>({.id = "perk_zombie",
                                       .name = "UNDEAD",
                                       .description = "RISES FROM THE GRAVE",
                                       .draw = DrawZombieRevive,
                                       .hero = HeroType::outfit_zombie},
                                      [](ZombieRevivePerk& perk) {
                                          perk.effect = &kEarth;
                                          perk.effectDelay = kEarthDelay;
                                      });
}
}  // namespace perks

}  // namespace game
