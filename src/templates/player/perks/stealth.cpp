#include "engine/render/mesh_shapes.h"
#include "game/player/perks/stealth_perk.h"
#include "templates/core/models.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kHiding{"Hiding", [](SceneObject& object) { AddCloud(object, kSilver, 0.8f); }};

// Large enough for the hero, with two holes to look through.
const Template kBox{"Cardboard box", [](SceneObject& object) {
                        static const auto mesh = [] {
                            const Color card = Color::Hex(0xcf9555), tape = Color::Hex(0xf0cf9c);
                            Mesh box = shapes::Box({0.9f, 1.05f, 0.9f}).Paint(card).Move({0, 0.525f, 0});
                            box.Add(shapes::Box({0.18f, 0.02f, 0.92f}).Paint(tape), {0, 1.055f, 0});
                            for (const float side : {-1.0f, 1.0f}) {
                                box.Add(shapes::Box({0.42f, 0.03f, 0.9f}).Paint(card),
                                        {side * 0.63f, 0.98f, 0}, {0, 0, side * -35});
                                box.Add(shapes::Box({0.2f, 0.12f, 0.02f}).Paint(kInk),
                                        {side * 0.2f, 0.75f, 0.45f});
                            }
                            return box.Share();
                        }();
                        AddModel(object, mesh);
                    }};

void DrawStealth(Drawing& d) {
    d.Fill(C::Polygon({{10, 70}, {90, 70}, {86, 8}, {14, 8}}, 4), Color::Hex(0xD9A066), Color::Hex(0xA86E3C));
    d.Fill(C::Polygon({{10, 70}, {90, 70}, {80, 90}, {20, 90}}, 3), Color::Hex(0xF0C48C),
           Color::Hex(0xD9A066));
    d.Fill(C::RoundRect(44, 68, 12, 22, 1), Color::Hex(0xC4874C));
    d.Fill(C::RoundRect(24, 38, 52, 18, 6), kInk);
    for (const float x : {38.0f, 62.0f}) d.Fill(C::Ellipse(x, 47, 6, 7), kWhite);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Stealth() {
    return MakePerk<StealthPerk>({.id = "perk_stealth",
                                  .name = "JUST A BOX",
                                  .description = "STAND STILL TO HIDE",
                                  .rarity = PlayerItem::RarityType::Legendary,
                                  .price = 500,
                                  .draw = DrawStealth},
                                 [](StealthPerk& perk) {
                                     perk.showAsCharacter = false;
                                     perk.stealthPrefab = &kBox;
                                     perk.hideEffectPrefab = &kHiding;
                                 });
}
}  // namespace perks

}  // namespace game
