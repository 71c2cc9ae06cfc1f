#include "templates/weapons/player_projectiles/player_projectile_parts.h"

#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "templates/core/models.h"

namespace game {
namespace {
constexpr float kLongestFlight = 3;  // seconds until a projectile that hits nothing is removed

const Template kWallSparks{"Wall sparks", [](SceneObject& object) { AddHitSparks(object, kCore); }};
}  // namespace

void SetUpHeroShot(PlayerProjectile& shot, SceneObject& object, const HeroShotLook& look) {
    AddFlightBody(object, look.radius);
    AddTrail(object, look.light, look.trailWidth, 0.18f);
    MeshRenderer& model =
        AddModel(object.AddChild("Model"), look.mesh, look.glows ? GlowingPaint() : SurfacePaint());
    model.countsAsWall = false;
    if (look.glows)
        shot.visualMRs = {&model};
    else
        shot.visualMR = &model;
    shot.enemyCollisionEffect = &AddHitSparks(object, look.light);
    shot.wallCollisionEffect = &kWallSparks;
    shot.enemyBonesMask = MaskOf(layers::kCorpses);
    shot.bulletLifetime = kLongestFlight;
}

}  // namespace game
