#pragma once
#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>

class btCollisionDispatcher;
class btDefaultCollisionConfiguration;

namespace engine {

// Finds where a capsule touches a box by calculating it, where Bullet searches: nearly everything that moves
// is a capsule, nearly everything that stands a box.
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
    bool sharesContacts_;  // with the other parts of its body
};

}  // namespace engine
