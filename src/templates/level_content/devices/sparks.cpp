#include "templates/level_content/devices/sparks.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
namespace {
using Shape = ParticleSystem::Shape;
constexpr Color kSpark = Color::Hex(0x6fe3ff);

void Sparkle(ParticleSystem& sparks) {
    sparks.look = ParticleSystem::Look::Stretched;
    sparks.stretch = 0.05f;
    sparks.startSize = {0.06f, 0.14f};
    sparks.startLifetime = {0.15f, 0.35f};
    sparks.startColor = {kSpark, kWhite};
    sparks.SetSharedMaterial(GlowPaint());
}
}  // namespace

const Template kElectrocution{"Electrocution", [](SceneObject& object) {
                                  SceneObject& body = object.AddChild("sparks");
                                  body.SetLocalPosition({0, -3.2f, 0});
                                  body.AddComponent<ParticleSystem>([](ParticleSystem& sparks) {
                                      Sparkle(sparks);
                                      sparks.duration = 0.35f;
                                      sparks.rate = 90;
                                      sparks.shape = Shape::Box;
                                      sparks.boxSize = {0.7f, 1.3f, 0.7f};
                                      sparks.startSpeed = {1, 3};
                                  });
                              }};

ParticleSystem& AddFloorSparks(SceneObject& parent, const char* name, float size, float rate, int burst) {
    SceneObject& object = parent.AddChild(name);
    object.SetLocalPosition({0, 0.15f, 0});
    object.SetLocalRotation(FromEuler({-90, 0, 0}));
    return object.AddComponent<ParticleSystem>([=](ParticleSystem& sparks) {
        Sparkle(sparks);
        sparks.playsWhenEnabled = false;
        sparks.loops = burst == 0;
        sparks.duration = burst ? 0.1f : 1;
        sparks.rate = rate;
        if (burst) sparks.bursts = {{0, burst}};
        sparks.shape = Shape::Box;
        sparks.boxSize = {size, size, 0.1f};
        sparks.startSpeed = {0.5f, 2.5f};
    });
}

}  // namespace game
