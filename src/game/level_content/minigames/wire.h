#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class LineRenderer;
class Rigidbody;
}  // namespace engine

namespace game {

// A cable that hangs between its object and another.
class Wire final : public Component {
public:
    Ref<SceneObject> endPoint;  // to be set before the component starts
    float cableLength = 0.5f;
    int totalSegments = 5;  // 0: segmentsPerUnit decides
    float segmentsPerUnit = 2;
    float cableWidth = 0.1f;
    int verletIterations = 1;  // for each physics step
    int solverIterations = 1;  // for each Verlet iteration
    float gravityScale = 1;    // above 1 for a cable in a puzzle, whose lengths are not metres
    Ref<LineRenderer> line;

    void SetEndPoint(SceneObject& end) { endPoint = &end; }
    void SetVisibility(bool visible);
    int SegmentCount() const { return static_cast<int>(points_.size()) - 1; }
    std::vector<Vec3> Positions() const;

    void OnStarted() override;
    void OnPhysicsStep() override;
    void OnFrame() override { RenderCable(); }

private:
    struct Particle {
        Vec3 position{0}, oldPosition{0};
        Ref<SceneObject> boundTo;  // null: the point swings freely
        Ref<Rigidbody> boundRigid;

        bool IsFree() const { return !boundTo; }
        void Bind(SceneObject& to);
        void UpdateVerlet(Vec3 gravityDisplacement);
    };
    void InitCableParticles();
    void VerletIntegrate();
    void SolveDistanceConstraint();
    static void SolveDistanceConstraint(Particle& a, Particle& b, float segmentLength);
    void RenderCable();

    std::vector<Particle> points_;
};

}  // namespace game
