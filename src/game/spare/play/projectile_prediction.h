#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace engine {
class Rigidbody;
}

namespace game {

// Lets a thrown thing fly ahead of the game's time, to see where it will come down.
class ProjectilePredictionManager final : public SingletonMono<ProjectilePredictionManager> {
public:
    // Takes a body with the velocity that it has. From now on it touches nothing, and only TickTrajectory
    // moves it.
    void AddProjectile(SceneObject& projectile);
    void TickTrajectory(float step);  // seconds; all of them fly on

private:
    struct Flight {
        Ref<Rigidbody> body;
        Vec3 velocity;
    };
    std::vector<Flight> flights_;
};

}  // namespace game
