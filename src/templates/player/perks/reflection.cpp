#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/world_text.h"
#include "game/character/reflection_text.h"
#include "game/player/perks/reflection_perk.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kReflectedStrike{
    "Reflected strike", [](SceneObject& object) {
        object.AddComponent<LineRenderer>([](LineRenderer& line) { line.width = 0.14f; });
    }};

const LocalizedString kWord{"loc_reflected", "BACK TO YOU!"};
const Template kText{
    "Reflected", [](SceneObject& object) {
        WorldText& text = object.AddComponent<WorldText>([](WorldText& made) {
            made.text = kWord;
            made.size = 0.5f;
            made.color = kSky;
            made.outlineColor = kInk;
        });
        object.AddComponent<ReflectionText>([&](ReflectionText& view) { view.text = &text; });
    }};

void DrawReflection(Drawing& d) {
    DrawShield(d);
    d.Fill(C::Polygon({{30, 30}, {40, 22}, {74, 66}, {64, 74}}), Color{1, 1, 1, 0.6f});
    const C arrow = C::Polygon({{4, 40}, {26, 62}, {26, 48}, {56, 48}, {56, 32}, {26, 32}, {26, 18}}, 3);
    d.Stroke(arrow, 8, kInk);
    d.Fill(arrow, kGold, kOrange);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Reflection() {
    return MakePerk<ReflectionPerk>({.id = "perk_reflection",
                                     .name = "MIRROR",
                                     .description = "MAY SEND HITS BACK",
                                     .rarity = PlayerItem::RarityType::Legendary,
                                     .price = 550,
                                     .draw = DrawReflection},
                                    [](ReflectionPerk& perk) {
                                        perk.reflectionChance = 0.35f;
                                        perk.trail = &kReflectedStrike;
                                        perk.reflectionTextPrefab = &kText;
                                    });
}
}  // namespace perks

}  // namespace game
