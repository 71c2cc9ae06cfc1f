#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/core/random.h"
#include "engine/render/drawing/moving_place.h"
#include "engine/render/effects/gradient.h"
#include "engine/render/renderer.h"

namespace engine {

class Mesh;

// A random value for each particle, between `from` and `to`.
struct FloatRange {
    float from = 0, to = 0;
    FloatRange(float value = 0) : from(value), to(value) {}
    FloatRange(float from, float to) : from(from), to(to) {}
};

struct Particle {
    Vec3 position;  // in the world
    Vec3 velocity;  // metres a second
    Color color;    // at birth
    float size = 1;
    float rotation = 0;       // degrees
    float spin = 0;           // degrees a second
    float age = 0;            // seconds
    float lifetime = 1;       // seconds
    uint32_t randomSeed = 0;  // unique, and the same as long as the particle lives
};

// Many small things that are born, fly and fade: sparks, smoke, blood, coins. It runs in scaled time, the
// same on every machine. Set its fields at any time; what a particle got at its birth stays as it was.
class ParticleSystem final : public Renderer {
public:
    // Circle: in the object's XZ plane, flying outwards. Box: spread evenly, so that a few particles fill it.
    enum class Shape { Point, Sphere, Hemisphere, Cone, Circle, Box };
    enum class Look {
        Facing,     // turned to the camera
        Stretched,  // turned to the camera, and drawn out along its flight
        Flat,       // horizontal, as on the ground
        Solid,      // a mesh that tumbles
    };
    struct Burst {
        float time = 0;   // seconds since startDelay passed, or since the last loop began
        int count = 10;   // particles
        int countTo = 0;  // when higher than `count`: a number between the two
    };

    ParticleSystem() { castsShadows = countsAsWall = false; }

    // --- when and how many particles are born
    float duration = 1;  // seconds in which it gives off particles
    bool loops = false;
    bool playsWhenEnabled = true;
    float startDelay = 0;       // seconds
    float simulationSpeed = 1;  // at 2 it runs twice as fast
    int maxParticles = 200;
    float rate = 0;  // particles a second
    std::vector<Burst> bursts;

    // --- where and how they are born
    Shape shape = Shape::Cone;
    float radius = 0.1f;           // of all shapes but point and box, in metres
    float coneAngle = 25;          // degrees from the cone's axis, the object's forward, to the cone's side
    Vec3 boxSize{1, 1, 1};         // metres
    FloatRange startLifetime = 1;  // seconds
    FloatRange startSpeed = 2;     // metres a second
    FloatRange startSize = 0.2f;   // metres
    FloatRange startRotation = 0;  // degrees
    Gradient startColor;           // each particle gets a random colour out of it
    bool followsObject = false;    // particles are moved along with the object, after their birth too
    bool growsWithObject = false;  // the object's scale counts for their size and speed too

    // --- how they live
    float gravity = 0;           // metres a second, each second, downwards
    float drag = 0;              // at 1 about a third of the speed is left after a second
    Vec3 wind{0};                // metres a second, each second
    FloatRange spin = 0;         // degrees a second
    float groundHeight = -1e9f;  // world height that they do not fall below
    Curve sizeOverLife;          // times the size, life running from 0 to 1; 1 without keys
    Gradient colorOverLife;      // times the colour

    // --- how they look. Without a material they are unlit and as transparent as their alpha says; without a
    // texture in the material they are round spots.
    Look look = Look::Facing;
    int order = 0;               // among transparent things: higher is drawn over lower
    float stretch = 0.05f;       // for Stretched: seconds of its flight that a particle covers
    std::shared_ptr<Mesh> mesh;  // for Solid

    // These three also act on all particle systems below this object.
    void Play();
    void Stop();          // no new particles are born; the living ones stay until their end
    void StopAndClear();  // also removes the living particles
    // Whether this system or one below its object gives off particles or still has living ones.
    bool IsPlaying() const;
    // Gives off `count` particles at once, also while the system is stopped.
    void Emit(int count);
    // Particles for which the callback returns true stop where they are and soon vanish.
    void Splash(const std::function<bool(const Particle&)>& meetsSomething);

    float MainDuration() const { return duration; }
    float StartLifetimeMultiplier() const { return startLifetime.to; }
    const std::vector<Particle>& Particles() const { return particles_; }  // those alive

    Bounds WorldBounds() const override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAimed() override;  // runs after the aim solver, when a weapon's barrel points where it shoots

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override {
        if (followsObject) drawnPlace_.Remember(Object());
    }
    void PlayThis();
    void StopThis(bool clear);
    bool ThisIsPlaying() const { return emitting_ || !particles_.empty(); }
    void Live(float seconds);
    void GiveOff(float from, float to);
    void Bear();
    void FollowObject();
    float SizeNow(const Particle& particle) const;
    Color ColorNow(const Particle& particle) const;

    std::vector<Particle> particles_;
    RandomSource random_;
    Vec3 lastInBox_{0};  // where the last one was born, in fractions of the box
    float time_ = 0;     // as Burst::time; below 0 during startDelay
    float owed_ = 0;     // fraction of a particle that the rate has not given yet
    bool emitting_ = false;
    Mat4 lastPlace_{1};
    MovingPlace drawnPlace_;
};

}  // namespace engine
