#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
class Rigidbody;
class Renderer;
class Skeleton;
}  // namespace engine

namespace game {

class EnemySkinHost;

// A body in separate pieces, each of which flies in its own way.
class SlicedEnemy final : public Component {
public:
    struct BodyPart {
        Ref<Rigidbody> body;
        Ref<Renderer> visual;
        Vec2 impulseMultiplyer{0};  // least and greatest factor on the hit's impulse; 0: the piece just falls
        Vec2 additionalUpVelocity{0};  // metres a second
        Vec3 rotationForceMin{0}, rotationForceMax{0};
        Vec2 rotationTime{0};  // least and greatest time of the spin, in seconds
    };
    struct CutParticles {
        Ref<ParticleSystem> particle;
        bool alignToForce = false;
    };

    Ref<Skeleton> skeleton;
    std::vector<BodyPart> bodyParts;  // the upper half first
    std::vector<CutParticles> particles;

    void TakePose(const EnemySkinHost& from);
    void Slice(Vec3 impulse);  // throws the pieces
    std::vector<SceneObject*> GetHipsTransforms() const;
    Vec3 TopPartVelocity() const;
    // Lets the pieces sink into the floor one after the other, then destroys them.
    Routine DestroyAllPartsRoutine();

private:
    void ApplyForce(Vec3 impulse);
    void PlayParticles(Vec3 impulse);
    static Routine Spin(Ref<Rigidbody> body, Vec3 torque, float seconds);
};

}  // namespace game
