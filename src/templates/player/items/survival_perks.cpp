#include "templates/player/items/survival_perks.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
using C = Contour;

void DrawSaw(Drawing& d) {
    d.Fill(C::Star(50, 50, 12, 44, 33, 1), Color::Hex(0xDDE5F5), Color::Hex(0x8E9BBE));
    d.Fill(C::Circle(50, 50, 17), kSunny, Color::Hex(0xF59B16));
    d.Fill(C::Circle(50, 50, 6), kInk);
    d.Rim(5, kInk);
}

void DrawMine(Drawing& d) {
    for (int i = 0; i < 8; ++i)
        d.Fill(C::RoundRect(44, 78, 12, 16, 4).Turned(45 * static_cast<float>(i)), Color::Hex(0x8E9BBE));
    d.Fill(C::Circle(50, 50, 33), Color::Hex(0x6378C4), kNight);
    d.Fill(C::Circle(50, 50, 12), Color::Hex(0xFF8FA0), Color::Hex(0xF5405E));
    d.Rim(5, kInk);
}

void Add(ItemsCollection2& items, std::string id, std::string name, std::string description,
         std::string icon) {
    items.survivalPerks.push_back({MakeItem<PlayerSurvivalPerk>([&](PlayerSurvivalPerk& perk) {
        perk.id = std::move(id);
        perk.name = std::move(name);
        perk.subtitle = {"loc_perk", "PERK"};
        perk.description = std::move(description);
        perk.icon = std::move(icon);
    })});
}
}  // namespace

void AddSurvivalPerks(ItemsCollection2& items) {
    Icons::Register("saw", DrawSaw);
    Icons::Register("mine", DrawMine);
    Add(items, "rpg", "ROCKETS", "FLY AT ZOMBIES", "weapon_rpg_blackgoo");
    Add(items, "grenade", "GRENADES", "FALL ON ZOMBIES", "weapon_demolition_blackgoo");
    Add(items, "swirlfin", "SWIRLFIN", "FLIES OUT AND BACK", "weapon_duskwing");
    Add(items, "saw", "SAWS", "CIRCLE AROUND YOU", "saw");
    Add(items, "shuriken", "SHURIKENS", "TO ALL SIDES", "weapon_shuriken");
    Add(items, "mine", "MINES", "STAY BEHIND YOU", "mine");
    Add(items, "healthRegen", "BANDAGES", "HEAL AGAIN AND AGAIN", "perk_regen");
    Add(items, "speed", "SNEAKERS", "RUNS FASTER", "perk_speedup");
}

}  // namespace game
