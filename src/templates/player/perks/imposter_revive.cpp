#include "engine/render/material.h"
#include "game/core/types/hero_type.h"
#include "game/player/perks/revive_perks.h"
#include "templates/player/perks/perk_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

std::shared_ptr<Material> Dyed(Color color) { return std::make_shared<Material>("surface", color); }

void DrawImposterRevive(Drawing& d) {
    const auto person = [&](float x, Color top, Color below) {
        d.Fill(C::RoundRect(x - 20, 6, 40, 40, 14), top, below);
        d.Fill(C::Circle(x, 66, 19), top, below);
    };
    person(68, kSilver, kSteel);
    person(36, kPink, kRed);
    d.Fill(C::RoundRect(28, 62, 26, 11, 5), Color::Hex(0xC4F2FF), kBlue);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry ImposterRevive() {
    return MakePerk<ImposterRevivePerk>(
        {.id = "perk_imposter",
         .name = "SPARE SKIN",
         .description = "LEAVES A SHELL AND LIVES",
         .draw = DrawImposterRevive,
         .hero = HeroType::outfit_imposter},
        [](ImposterRevivePerk& perk) {
            perk.data.SkinMaterials = {Dyed(kWhite), Dyed(Color::Hex(0xb8d4ff))};
            perk.data.MasterSkinMaterials = {Dyed(kWhite), Dyed(Color::Hex(0xffc9a8))};
        });
}
}  // namespace perks

}  // namespace game
