#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "game/player/perks/retaliation_perks.h"
#include "game/projectiles/bullets.h"
#include "templates/player/perks/perk_parts.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {
using C = Contour;
using namespace perk_icon;

const Template kEmber{"Ember", [](SceneObject& object) {
                          constexpr Color kFire = Color::Hex(0xff8a1f);
                          AddFlightBody(object, 0.16f);
                          static const auto mesh = DropOfLight(kFire, 0.14f, 0.4f);
                          MeshRenderer& body = AddModel(object, mesh, GlowingPaint());
                          body.countsAsWall = false;
                          AddTrail(object, kFire, 0.2f, 0.2f);
                          object.AddComponent<BulletProjectileWithFx>([&](BulletProjectileWithFx& ember) {
                              ember.immediateDisableRenderers = {&body};
                              ember.hitFx = &AddHitSparks(object, kFire);
                          });
                      }};

void DrawEmbers(Drawing& d) {
    d.Fill(C().MoveTo(50, 6)
               .CurveTo(14, 8, 8, 40, 26, 58)
               .CurveTo(28, 50, 32, 46, 36, 46)
               .CurveTo(34, 66, 44, 84, 60, 96)
               .CurveTo(58, 78, 70, 70, 78, 58)
               .CurveTo(92, 36, 84, 8, 50, 6)
               .Close(),
           kOrange, kRed);
    d.Fill(C().MoveTo(50, 10)
               .CurveTo(30, 12, 28, 32, 40, 44)
               .CurveTo(46, 38, 50, 52, 56, 60)
               .CurveTo(70, 44, 76, 14, 50, 10)
               .Close(),
           Color::Hex(0xFFF3B0), kGold);
    Finish(d);
}
}  // namespace

namespace perks {
PerkEntry Embers() {
    return MakePerk<EmberRevengePerk>({.id = "perk_embers",
                                       .name = "HOT TEMPER",
                                       .description = "SPRAYS FIRE WHEN HIT",
                                       .rarity = PlayerItem::RarityType::Epic,
                                       .price = 400,
                                       .draw = DrawEmbers},
                                      [](EmberRevengePerk& perk) { perk.projectilePrefab = &kEmber; });
}
}  // namespace perks

}  // namespace game
