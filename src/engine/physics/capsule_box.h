#pragma once
#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>

class btCollisionDispatcher;
class btDefaultCollisionConfiguration;

namespace engine {

// Calculates where a capsule touches a box, which is faster than Bullet's search in small steps. Nearly
// everything that moves is a capsule, and nearly everything that stands still a box.
class CapsuleBoxAlgorithm final : public btConvexConvexAlgorithm {
public:
    CapsuleBoxAlgorithm(const btCollisionAlgorithmConstructionInfo& info,
                        const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                        btConvexPenetrationDepthSolver* solver)
        : btConvexConvexAlgorithm(info.m_manifold, info, first, second, solver, 0, 0),
          sharesContacts_(info.m_manifold) {}

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                          const btDispatcherInfo& info, btManifoldResult* result) override;

    // To be registered for a capsule and a box, in either order.
    class Maker final : public btCollisionAlgorithmCreateFunc {
    public:
        explicit Maker(btDefaultCollisionConfiguration& configuration);
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper* first,
                                                       const btCollisionObjectWrapper* second) override;

    private:
        btConvexPenetrationDepthSolver* solver_;
    };

private:
    bool sharesContacts_;  // with the other colliders of its body
};

}  // namespace engine
