#include "game/core/types/hero_type.h"
#include "game/weapons/attack/ranged_element.h"
#include "templates/weapons/assembly.h"
#include "templates/weapons/modifications/weapon_modifications.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"
#include "templates/weapons/weapon_kind.h"
#include "templates/weapons/weapon_shapes.h"

namespace game {
namespace {

std::shared_ptr<Mesh> BowModel() {
    static const auto mesh = [] {
        constexpr Color kWood = Color::Hex(0x8a5a2b), kTips = Color::Hex(0x9fc24a);
        constexpr int kPieces = 6;
        const auto at = [](int i) {  // the bow is bent forward in the middle
            const float angle = Radians(-62 + 124 * static_cast<float>(i) / kPieces);
            return Vec3(0, std::sin(angle) * 0.5f, std::cos(angle) * 0.5f - 0.5f);
        };
        Mesh bow;
        for (int i = 0; i < kPieces; ++i)
            bow.Add(shapes_of::Rod(i == 0 || i == kPieces - 1 ? kTips : kWood, 0.035f, at(i), at(i + 1)));
        return bow.Add(shapes_of::Rod(kWhite, 0.01f, at(0), at(kPieces))).Share();
    }();
    return mesh;
}

void BuildBow(SceneObject& weapon) {
    AddModel(weapon, BowModel());
    AddGameplay(weapon, {.reach = 6.5f, .delay = 0.42f, .cooldown = 1.1f}, Launches(kArrow));
    auto drawing = std::make_unique<WeaponBowAttackVisualiser>();
    SceneObject& arrow = weapon.AddChild("Arrow");
    AddModel(arrow, ModelOf(kArrow));
    arrow.SetActive(false);
    drawing->fakeArrow = &arrow;
    AddVisual(weapon,
              {.style = HitStyle::DrawBow,
               .soundOfOrder = AudioPlace::Load_bow,
               .soundOfHit = AudioPlace::Shoot_bow,
               .hand = BodyPart::HandL,
               .visualiser = std::move(drawing)},
              [](WeaponVisual& visual) { visual.parts.shownTurn = Vec3(0, 90, 50); });
}

}  // namespace

namespace weapons {
WeaponKind Bow() {
    return {.id = "weapon_bow",
            .name = "JUNGLE BOW",
            .description = "FAR AND SURE",
            .hero = HeroType::outfit_trooper,
            .isDefault = true,
            .model = BowModel,
            .build = BuildBow,
            .upgrades = {{.id = "upgrade_bow",
                          .name = "BOMB ARROWS",
                          .description = "ARROWS TICK AND BURST",
                          .price = 450,
                          .modifications = {modifications::StickyBomb()}}}};
}
}  // namespace weapons

}  // namespace game
