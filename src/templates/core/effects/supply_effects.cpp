#include "templates/core/effects/supply_effects.h"

#include "engine/render/effects/particle_system.h"
#include "engine/render/material.h"
#include "game/character/armor_glow.h"
#include "game/character/body_lights.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
constexpr Color kMint = Color::Hex(0x4dff8a), kSteel = Color::Hex(0x9fd4ff);
// Metres, for `_Height`: the shader `glow` draws nothing farther than four times that from its `_Position`,
// which isn't set here.
constexpr float kEverywhere = 1e4f;

// Small stars that rise around the hero and fade.
void AddRisingStars(SceneObject& object, Color color) {
    object.AddComponent<ParticleSystem>([=](ParticleSystem& stars) {
        stars.duration = 0.5f;
        stars.rate = 36;
        stars.shape = ParticleSystem::Shape::Circle;
        stars.radius = 0.5f;
        stars.startSpeed = {0, 0.2f};
        stars.gravity = -3;
        stars.startSize = {0.14f, 0.32f};
        stars.startLifetime = {0.5f, 0.9f};
        stars.startColor = {color, kWhite};
        stars.colorOverLife = FadesAfter(0.5f);
        stars.followsObject = true;
        stars.SetSharedMaterial(StarPaint());
    });
}
}  // namespace

const Template kHealEffect{"Heal effect", [](SceneObject& object) { AddRisingStars(object, kMint); }};

const Template kMedkitEffect{"Medkit effect", [](SceneObject& object) {
                                 AddRisingStars(object, kMint);
                                 object.AddComponent<GlowScr>([](GlowScr& light) {
                                     light.suluet = std::make_shared<Material>("glow", kMint.WithAlpha(0));
                                     light.suluet->SetFloat("_Height", kEverywhere);
                                     light.tarColor = kMint;
                                     light.endColor = kMint.WithAlpha(0);
                                 });
                             }};

const Template kArmorEffect{"Armour effect", [](SceneObject& object) {
                                AddRisingStars(object, kSteel);
                                object.AddComponent<ArmorGlowScript>([&](ArmorGlowScript& glow) {
                                    glow.armsilhuette = std::make_shared<Material>("glow");
                                    // Metres, higher than the hero, so that the band of light leaves him
                                    // before it ends.
                                    glow.armsilhuette->SetFloat("_Height", 3);
                                    glow.effect = object.GetComponent<ParticleSystem>();
                                });
                            }};

}  // namespace game
