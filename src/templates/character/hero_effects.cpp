#include "templates/character/hero_effects.h"

#include "engine/render/effects/particle_system.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;
using Look = ParticleSystem::Look;

constexpr Color kGold = Color::Hex(0xffd23f), kMint = Color::Hex(0x4dffb0), kSky = Color::Hex(0x6be3ff);
constexpr float kFeet = -0.55f;          // from the hips
constexpr float kInvincibleTime = 3.6f;  // seconds; the last stars fade as the protection ends

// Stars that rise around the hero.
void AddStars(SceneObject& object, Color color, float duration, float rate) {
    object.AddComponent<ParticleSystem>([=](ParticleSystem& stars) {
        stars.duration = duration;
        stars.rate = rate;
        stars.shape = Shape::Circle;
        stars.radius = 0.7f;
        stars.startSpeed = {0, 0.3f};
        stars.gravity = -3;
        stars.startSize = {0.12f, 0.3f};
        stars.spin = {-180, 180};
        stars.startLifetime = {0.5f, 0.9f};
        stars.startColor = {color, kWhite};
        stars.colorOverLife = FadesAfter(0.5f);
        stars.SetSharedMaterial(StarPaint());
    });
}

// Rings that run out over the floor.
void AddRings(SceneObject& object, Color color, int count, float pause) {
    SceneObject& floor = object.AddChild("Rings");
    floor.SetLocalPosition({0, kFeet, 0});
    floor.AddComponent<ParticleSystem>([=](ParticleSystem& rings) {
        rings.duration = static_cast<float>(count) * pause;
        for (int i = 0; i < count; ++i) rings.bursts.push_back({static_cast<float>(i) * pause, 1});
        rings.look = Look::Flat;
        rings.shape = Shape::Point;
        rings.startSpeed = 0;
        rings.startSize = 3;
        rings.startLifetime = 0.7f;
        rings.startColor = color;
        rings.sizeOverLife = Curve::Smooth({{0, 0.2f}, {0.4f, 0.8f}, {1, 1}});
        rings.colorOverLife = FadesAfter(0.3f);
        rings.SetSharedMaterial(RingPaint());
    });
}
}  // namespace

const Template kReviveEffect{"Revive effect", [](SceneObject& object) {
                                 AddStars(object, kMint, 0.6f, 50);
                                 AddRings(object, kMint, 2, 0.25f);
                             }};
const Template kInvincibleEffect{"Invincible effect", [](SceneObject& object) {
                                     AddStars(object, kSky, kInvincibleTime, 30);
                                     AddRings(object, kSky, 6, 0.6f);
                                 }};
const Template kLevelUpEffect{"Level-up effect", [](SceneObject& object) {
                                  AddStars(object, kGold, 0.8f, 60);
                                  AddRings(object, kGold, 3, 0.2f);
                              }};

}  // namespace game
