#pragma once
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// The sorts of particles that most effects are mixed from. Each sets how they look and live; the caller adds
// where they come from and how many there are.
namespace game {

// Adds particles that all appear at once when the effect is played.
template <typename SetUp>
ParticleSystem& AddBurst(SceneObject& object, int count, SetUp&& setUp) {
    return object.AddComponent<ParticleSystem>([&](ParticleSystem& burst) {
        burst.duration = 0.05f;
        burst.maxParticles = count;
        burst.bursts = {{0, count}};
        setUp(burst);
    });
}
// Adds particles that keep coming as long as the effect plays.
template <typename SetUp>
ParticleSystem& AddStream(SceneObject& object, float rate, SetUp&& setUp) {
    return object.AddComponent<ParticleSystem>([&](ParticleSystem& stream) {
        stream.loops = true;
        stream.rate = rate;
        setUp(stream);
    });
}

void MakeClouds(ParticleSystem& clouds, FloatRange size, FloatRange seconds, const Gradient& colors);
void MakeSparks(ParticleSystem& sparks, FloatRange speed, FloatRange size, FloatRange seconds,
                const Gradient& colors);
// A ring that opens to the diameter `size`, flat on the ground.
void MakeRing(ParticleSystem& ring, float size, float seconds, Color color);
// Solid things that fly up, tumble and lie on the floor for a moment.
void MakeThings(ParticleSystem& things, const std::shared_ptr<Mesh>& mesh, FloatRange speed, FloatRange size,
                FloatRange seconds);

}  // namespace game
