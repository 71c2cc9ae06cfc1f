#include "templates/level_content/hazards/cold.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene.h"
#include "game/character/camera_controller.h"
#include "game/modes/frozen/freeze_character_buff.h"
#include "game/modes/frozen/frozen_perk.h"
#include "game/modes/frozen/snow_storm.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/level_content/hazards/hazards.h"

namespace game {
namespace {
constexpr Color kFrost = Color::Hex(0x8fe0ff), kPale = Color::Hex(0xf2fbff);

void Flakes(ParticleSystem& flakes) {
    flakes.shape = ParticleSystem::Shape::Circle;
    flakes.radius = 0.4f;
    flakes.startSpeed = 0;
    flakes.gravity = -1.2f;
    flakes.startSize = {0.12f, 0.3f};
    flakes.startRotation = {0, 360};
    flakes.spin = {-90, 90};
    flakes.startLifetime = {0.7f, 1.2f};
    flakes.startColor = {kFrost, kPale};
    flakes.colorOverLife = FadesAfter(0.6f);
    flakes.SetSharedMaterial(StarPaint());
}

const Template kFrozenStiff{"Frozen stiff", [](SceneObject& object) { AddStream(object, 14, Flakes); }};
}  // namespace

const Template kFrozenPerk{
    "Cold", [](SceneObject& object) {
        ParticleSystem& flakes = AddStream(object, 0, Flakes);
        object.AddComponent<FrozenPerk>([&](FrozenPerk& perk) { perk.particlesFrozen = &flakes; });
    }};

void AddSnowStorm(Scene& scene) {
    if (!scene.FindAll<IceBaseSnowStorm>().empty()) return;
    SceneObject& storm = scene.FindAll<CameraController2>().front()->Object().AddChild("Snow storm");
    storm.SetLocalPosition({7, 4, 2});
    ParticleSystem& snow = AddStream(storm, 160, [](ParticleSystem& flakes) {
        flakes.playsWhenEnabled = false;
        flakes.maxParticles = 400;
        flakes.shape = ParticleSystem::Shape::Box;
        flakes.boxSize = {10, 5, 26};
        flakes.look = ParticleSystem::Look::Stretched;
        flakes.startSpeed = 0;
        flakes.wind = {-26, -3, -6};
        flakes.startSize = {0.06f, 0.14f};
        flakes.startLifetime = {0.9f, 1.3f};
        flakes.startColor = {kPale, kWhite};
        flakes.order = 5;
    });
    storm.AddComponent<IceBaseSnowStorm>([&](IceBaseSnowStorm& made) { made.ps = &snow; });
}

std::shared_ptr<Buff> FrostBuff() {
    auto frost = std::make_shared<FreezeCharacterBuff>();
    frost->id = "buff_freeze";
    frost->existTime = 0.8f;
    frost->slowPerStack = 0.15f;
    frost->maxStacks = 6;
    frost->vfxPrefab = &kFrozenStiff;
    return frost;
}

const Template kFrostSpot{"Frost", [](SceneObject& object) {
                              BuildPuddle(object, {Color::Hex(0x9fdcf7), Color::Hex(0x4f94c4), kPale}, 0.7f,
                                          3);
                          }};

}  // namespace game
