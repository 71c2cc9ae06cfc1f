#include "engine/render/effects/particle_system.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// Numbers that tell particles apart, whichever system they are of.
uint32_t NextSeed() {
    static uint32_t last = 0;
    return ++last;
}

// Steps from each particle in a box to the next, in fractions of the box. Their sums, wrapped to 0..1, fill
// it evenly however many there are (a low-discrepancy sequence).
constexpr Vec3 kEvenSteps{0.8191725f, 0.6710436f, 0.5497005f};

Vec3 OnSphere(RandomSource& random) {
    const float y = random.Range(-1.0f, 1.0f), turn = random.Range(0.0f, 2 * kPi);
    const float wide = std::sqrt(std::max(1 - y * y, 0.0f));
    return {wide * std::cos(turn), y, wide * std::sin(turn)};
}

float Draw(RandomSource& random, FloatRange range) { return random.Range(range.from, range.to); }

}  // namespace

// --- playing

namespace {
// Makes no list of the systems, since effects are played again and again.
template <typename Call>
void ForEachBelow(SceneObject& object, const Call& call) {
    for (const auto& component : object.Components())
        if (auto* system = dynamic_cast<ParticleSystem*>(component.get())) call(*system);
    for (SceneObject* child : object.Children()) ForEachBelow(*child, call);
}
}  // namespace

void ParticleSystem::Play() {
    ForEachBelow(Object(), [](ParticleSystem& system) { system.PlayThis(); });
}
void ParticleSystem::Stop() {
    ForEachBelow(Object(), [](ParticleSystem& system) { system.StopThis(false); });
}
void ParticleSystem::StopAndClear() {
    ForEachBelow(Object(), [](ParticleSystem& system) { system.StopThis(true); });
}
bool ParticleSystem::IsPlaying() const {
    bool playing = false;
    Object().Visit([&](const SceneObject& object) {
        for (const auto& component : object.Components())
            if (const auto* system = dynamic_cast<const ParticleSystem*>(component.get()))
                playing = playing || system->ThisIsPlaying();
        return !playing;
    });
    return playing;
}

void ParticleSystem::PlayThis() {
    if (!ActiveAndEnabled()) return;
    particles_.reserve(static_cast<size_t>(std::max(maxParticles, 0)));
    random_.Seed(Random::Shared().Next());
    lastInBox_ = {random_.Value(), random_.Value(), random_.Value()};
    time_ = -startDelay;
    owed_ = 0;
    emitting_ = true;
    lastPlace_ = Object().LocalToWorld();
}

void ParticleSystem::StopThis(bool clear) {
    emitting_ = false;
    if (clear) particles_.clear();
}

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    if (playsWhenEnabled) PlayThis();
}
void ParticleSystem::OnDisabled() {
    Renderer::OnDisabled();
    StopThis(true);
}

// --- the life of particles

void ParticleSystem::OnAimed() {
    if (!ThisIsPlaying()) return;
    const float seconds = Time::Delta() * simulationSpeed;
    if (followsObject) FollowObject();
    Live(seconds);
    if (!emitting_ || seconds <= 0) return;
    const float before = time_;
    time_ += seconds;
    GiveOff(before, std::min(time_, duration));
    if (time_ < duration) return;
    if (loops && duration > 0) {
        time_ = std::fmod(time_, duration);
        GiveOff(0, time_);
    } else {
        emitting_ = false;
    }
}

void ParticleSystem::FollowObject() {
    const Mat4& place = Object().LocalToWorld();
    if (place == lastPlace_) return;
    const Mat4 way = place * glm::inverse(lastPlace_);
    for (Particle& particle : particles_) {
        particle.position = Vec3(way * Vec4(particle.position, 1));
        particle.velocity = glm::mat3(way) * particle.velocity;
    }
    lastPlace_ = place;
}

void ParticleSystem::Live(float seconds) {
    const Vec3 pull = (wind - kUp * gravity) * seconds;
    const float kept = std::max(1 - drag * seconds, 0.0f);
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + pull;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
        if (particle.position.y < groundHeight) {
            particle.position.y = groundHeight;
            particle.velocity = kZero;
            particle.spin = 0;
        }
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

// What is due after `from` and until `to`; what is due at the very start counts too.
void ParticleSystem::GiveOff(float from, float to) {
    if (to < 0 || to < from) return;
    owed_ += rate * (to - std::max(from, 0.0f));
    constexpr float kRounding = 1e-3f;
    for (; owed_ >= 1 - kRounding; --owed_) Bear();
    for (const Burst& burst : bursts) {
        const bool due = (burst.time > from || (burst.time == 0 && from <= 0)) && burst.time <= to;
        if (due)
            Emit(burst.countTo > burst.count ? random_.Range(burst.count, burst.countTo + 1) : burst.count);
    }
}

void ParticleSystem::Emit(int count) {
    while (count-- > 0) Bear();
}

void ParticleSystem::Splash(const std::function<bool(const Particle&)>& meetsSomething) {
    constexpr float kSeconds = 0.15f;
    for (Particle& particle : particles_) {
        if (!meetsSomething(particle)) continue;
        particle.velocity = kZero;
        particle.age = std::max(particle.age, particle.lifetime - kSeconds);
    }
}

void ParticleSystem::Bear() {
    if (std::ssize(particles_) >= maxParticles) return;
    Vec3 place{0}, way = kForward;
    switch (shape) {
        case Shape::Point:
            way = OnSphere(random_);
            break;
        case Shape::Sphere:
        case Shape::Hemisphere:
            way = OnSphere(random_);
            if (shape == Shape::Hemisphere) way.y = std::abs(way.y);
            place = way * (radius * std::cbrt(random_.Value()));
            break;
        case Shape::Cone: {
            const float turn = random_.Range(0.0f, 2 * kPi), out = std::sqrt(random_.Value());
            const Vec3 side(std::cos(turn), std::sin(turn), 0);
            place = side * (radius * out);
            way = Normalized(kForward + side * (out * std::tan(Radians(std::clamp(coneAngle, 0.0f, 89.0f)))));
            break;
        }
        case Shape::Circle: {
            const float turn = random_.Range(0.0f, 2 * kPi);
            way = {std::cos(turn), 0, std::sin(turn)};
            place = way * (radius * std::sqrt(random_.Value()));
            break;
        }
        case Shape::Box:
            lastInBox_ = glm::fract(lastInBox_ + kEvenSteps);
            place = (lastInBox_ - 0.5f) * boxSize;
            break;
    }
    const SceneObject& object = Object();
    Particle& particle = particles_.emplace_back();
    particle.position = object.ToWorld(place);
    const float scale = growsWithObject ? object.WorldScale().x : 1;
    particle.velocity = object.Rotation() * way * Draw(random_, startSpeed) * scale;
    particle.color = startColor.Evaluate(random_.Value());
    particle.size = Draw(random_, startSize) * scale;
    particle.rotation = Draw(random_, startRotation);
    particle.spin = Draw(random_, spin);
    particle.lifetime = Draw(random_, startLifetime);
    particle.randomSeed = NextSeed();
}

// --- their look

float ParticleSystem::SizeNow(const Particle& particle) const {
    return particle.size * (sizeOverLife.Empty() ? 1 : sizeOverLife(particle.age / particle.lifetime));
}

Color ParticleSystem::ColorNow(const Particle& particle) const {
    const Color now = colorOverLife.Evaluate(particle.age / particle.lifetime);
    const Color& own = particle.color;
    return {own.r * now.r, own.g * now.g, own.b * now.b, own.a * now.a};
}

Bounds ParticleSystem::WorldBounds() const {
    if (particles_.empty()) return {Object().Position(), Object().Position()};
    Bounds bounds{particles_.front().position, particles_.front().position};
    float largest = 0;
    for (const Particle& particle : particles_) {
        bounds.Include(particle.position);
        largest = std::max(largest, particle.size);
    }
    return {bounds.min - largest, bounds.max + largest};
}

void ParticleSystem::Collect(DrawList& list) {
    if (particles_.empty()) return;
    const Bounds bounds = WorldBounds();
    if (!list.Sees(bounds, castsShadows)) return;
    const std::shared_ptr<Material> worn = SharedMaterial();
    const Material& material = worn ? *worn : *PlainEffectMaterial();
    const float back =
        Time::Delta() * simulationSpeed * (1 - list.Part());  // seconds before the last tick's end
    const Vec3 behind =
        followsObject ? Object().Position() - Vec3(drawnPlace_.Between(Object(), list.Part())[3]) : kZero;

    if (look == Look::Solid) {
        if (!mesh) return;
        MeshGeometry& solid = mesh->Geometry();
        for (const Particle& particle : particles_) {
            // Each tumbles about an axis of its own.
            const float turn = static_cast<float>(particle.randomSeed % 628) / 100;
            const Vec3 axis(std::cos(turn), 0.5f, std::sin(turn));
            Mat4 place = glm::mat4_cast(AngleAxis(particle.rotation - particle.spin * back, axis));
            for (int i = 0; i < 3; ++i) place[i] *= SizeNow(particle);
            place[3] = Vec4(particle.position - particle.velocity * back - behind, 1);
            list.AddMesh(*this, material, {.geometry = solid, .tint = ColorNow(particle)}, {&place, 1},
                         bounds);
        }
        return;
    }

    list.BeginShape(material, bounds.Center(), order, material.GetTexture() ? nullptr : DiscTexture().get());
    const CameraView& view = list.View();
    for (const Particle& particle : particles_) {
        Vec3 middle = particle.position - particle.velocity * back - behind;
        float half = SizeNow(particle) * 0.5f;
        // A flat particle stands for something round, so it is drawn nearer to the camera than its middle,
        // and the floor doesn't cut it. A large one is moved by a smaller part of its radius, or it would
        // show in front of furniture that hides it.
        if (look == Look::Facing && !view.orthographic) {
            constexpr float kSmall = 0.3f, kPartOfLarge = 0.4f;  // metres; of the radius
            const float nearer = std::max(std::min(half, kSmall), kPartOfLarge * half);
            const Vec3 way = middle - view.position;
            const float part = 1 - nearer / std::max(glm::length(way), 2 * half + 1e-4f);
            middle = view.position + way * part;
            half *= part;
        }
        const float turn = Radians(particle.rotation - particle.spin * back);
        Vec3 right = view.right, up = view.up;
        if (look == Look::Flat) right = kRight, up = kForward;
        if (look == Look::Stretched) {
            up = Normalized(particle.velocity);
            if (up == kZero) up = view.up;
            right = Normalized(glm::cross(up, view.position - middle));
            const float way = glm::length(particle.velocity) * stretch * 0.5f;
            middle -= up * way;
            up *= 1 + way / std::max(half, 1e-4f);
        } else {
            const Vec3 turned = right * std::cos(turn) + up * std::sin(turn);
            up = up * std::cos(turn) - right * std::sin(turn);
            right = turned;
        }
        right *= half;
        up *= half;
        const Color color = ColorNow(particle);
        list.AddQuad({middle - right - up, {0, 1}, color}, {middle - right + up, {0, 0}, color},
                     {middle + right + up, {1, 0}, color}, {middle + right - up, {1, 1}, color});
    }
}

}  // namespace engine
