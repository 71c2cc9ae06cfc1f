#include "game/level_content/minigames/wire.h"

#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

void Wire::OnStarted() {
    InitCableParticles();
    if (!line) return;
    line->width = cableWidth;
    RenderCable();
}

void Wire::InitCableParticles() {
    const int segments = totalSegments > 0
                             ? totalSegments
                             : std::max(1, static_cast<int>(std::ceil(cableLength * segmentsPerUnit)));
    const Vec3 start = Object().Position();
    const Vec3 direction = Normalized(endPoint->Position() - start);
    for (int i = 0; i <= segments; ++i) {
        const Vec3 place =
            start + direction * (cableLength * static_cast<float>(i) / static_cast<float>(segments));
        points_.push_back({place, place});
    }
    points_.front().Bind(Object());
    points_.back().Bind(*endPoint);
}

void Wire::SetVisibility(bool visible) {
    if (line) line->SetEnabled(visible);
}

std::vector<Vec3> Wire::Positions() const {
    std::vector<Vec3> positions;
    for (const Particle& point : points_) positions.push_back(point.position);
    return positions;
}

void Wire::RenderCable() {
    if (!line || !line->Enabled()) return;
    line->points.resize(points_.size());
    for (size_t i = 0; i < points_.size(); ++i) line->points[i] = points_[i].position;
}

void Wire::OnPhysicsStep() {
    for (int pass = 0; pass < verletIterations; ++pass) {
        VerletIntegrate();
        for (int solve = 0; solve < solverIterations; ++solve) SolveDistanceConstraint();
    }
}

void Wire::VerletIntegrate() {
    const float delta = Time::Delta();
    const Vec3 gravity = Physics::Current().Gravity() * (gravityScale * delta * delta);
    for (Particle& point : points_) point.UpdateVerlet(gravity);
}

void Wire::SolveDistanceConstraint() {
    const float length = cableLength / static_cast<float>(SegmentCount());
    for (size_t i = 0; i + 1 < points_.size(); ++i)
        SolveDistanceConstraint(points_[i], points_[i + 1], length);
}

void Wire::SolveDistanceConstraint(Particle& a, Particle& b, float segmentLength) {
    const Vec3 way = b.position - a.position;
    const float distance = glm::length(way);
    if (distance < kShortestDirection) return;  // gravity parts them again
    const Vec3 correction = way * ((distance - segmentLength) / distance);
    if (a.IsFree() && b.IsFree()) {
        a.position += correction * 0.5f;
        b.position -= correction * 0.5f;
    } else if (a.IsFree()) {
        a.position += correction;
    } else if (b.IsFree()) {
        b.position -= correction;
    }
}

void Wire::Particle::Bind(SceneObject& to) {
    boundTo = &to;
    boundRigid = to.GetComponent<Rigidbody>();
    position = oldPosition = to.Position();
}

void Wire::Particle::UpdateVerlet(Vec3 gravityDisplacement) {
    const Vec3 before = position;
    if (!boundTo) {
        position += position - oldPosition + gravityDisplacement;
    } else {
        position = boundTo->Position();
        // Where the body will be after the coming physics step.
        if (boundRigid)
            position += boundRigid->Velocity() * Time::Delta() * (boundRigid->IsInterpolated() ? 0.5f : 1.0f);
    }
    oldPosition = before;
}

}  // namespace game
