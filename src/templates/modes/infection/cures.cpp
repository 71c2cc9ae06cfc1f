#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/infection/cure_pickup.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/modes/infection/infection.h"
#include "templates/projectiles/flying_parts.h"

namespace game {
namespace {
constexpr Color kSerum = Color::Hex(0x37c8ff), kGlassRim = Color::Hex(0xe9fbff);
constexpr float kHeight = 0.55f;  // metres that a vial floats above the floor
// Longer than the 1.52 seconds between two shots of a bow: a hero who got the vial back sooner would drop it
// at once with his next shot, again and again.
constexpr float kDropDelay = 1.6f;

SceneObject& AddVial(SceneObject& object) {
    SceneObject& vial = object.AddChild("vial");
    vial.SetLocalRotation(FromEuler({0, 0, 18}));
    PropModel glass;
    glass.Tube(kGlassRim, 0.17f, 0.07f, {0, -0.3f, 0}).Tube(kGlassRim, 0.17f, 0.1f, {0, 0.2f, 0});
    glass.Tube(Color::Hex(0xff8a1f), 0.1f, 0.1f, {0, 0.3f, 0});
    glass.Shining().Tube(kSerum, 0.15f, 0.43f, {0, -0.23f, 0});
    AddPart(vial, "glass", glass).GetComponent<MeshRenderer>()->countsAsWall = false;
    return vial;
}

ParticleSystem& AddGlow(SceneObject& object) {
    return AddStream(object.AddChild("glow"), 7, [](ParticleSystem& glow) {
        glow.playsWhenEnabled = false;
        glow.shape = ParticleSystem::Shape::Sphere;
        glow.radius = 0.35f;
        glow.startSpeed = {0, 0.2f};
        glow.startSize = {0.1f, 0.24f};
        glow.startLifetime = {0.5f, 0.9f};
        glow.startColor = {kSerum, kWhite};
        glow.colorOverLife = FadesAfter(0.4f);
        glow.gravity = -0.5f;
        glow.SetSharedMaterial(StarPaint());
    });
}

// Arrows that come down onto the vial, one after the other.
ParticleSystem& AddArrow(SceneObject& object) {
    static const auto arrow = [] {
        const Vec2 outline[] = {{0, -0.3f},     {-0.32f, 0.06f}, {-0.13f, 0.06f}, {-0.13f, 0.32f},
                                {0.13f, 0.32f}, {0.13f, 0.06f},  {0.32f, 0.06f}};
        return shapes::Extrude(outline, 0.1f).Rotate({-90, 0, 0}).Paint(Color::Hex(0xffd23f)).Share();
    }();
    SceneObject& place = object.AddChild("arrow");
    place.SetLocalPosition({0, 1.5f, 0});
    return AddStream(place, 1.4f, [](ParticleSystem& arrows) {
        arrows.playsWhenEnabled = false;
        arrows.shape = ParticleSystem::Shape::Point;
        arrows.look = ParticleSystem::Look::Solid;
        arrows.mesh = arrow;
        arrows.startSpeed = 0;
        arrows.startSize = 1;
        arrows.startLifetime = 0.7f;
        arrows.gravity = 1.6f;
        arrows.followsObject = true;
        arrows.SetSharedMaterial(GlowingPaint());
        arrows.sizeOverLife = Curve::Smooth({{0, 0}, {0.25f, 1}, {0.8f, 1}, {1, 0}});
    });
}

ParticleSystem& AddBurst(SceneObject& object) {
    return game::AddBurst(object.AddChild("burst"), 16, [](ParticleSystem& burst) {
        burst.playsWhenEnabled = false;
        MakeSparks(burst, {1.5f, 4}, {0.1f, 0.25f}, {0.3f, 0.6f}, {kSerum, kWhite});
        burst.shape = ParticleSystem::Shape::Sphere;
    });
}

void BuildCure(SceneObject& object, const ThingSettings&) {
    object.SetPosition(object.Position() + kUp * kHeight);
    SphereCollider& collider = object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetTrigger(true);
        sphere.SetRadius(0.65f);
    });
    object.AddComponent<CurePickup>([&](CurePickup& cure) {
        cure.dropDelay = kDropDelay;
        cure.collider = &collider;
        cure.cureTransform = &AddVial(object);
        cure.glowParticle = &AddGlow(object);
        cure.arrowParticle = &AddArrow(object);
        cure.pickupParticle = &AddBurst(object);
    });
}
}  // namespace

void AddCures(ThingCatalogue& catalogue) { catalogue.Add("cure", BuildCure); }

}  // namespace game
