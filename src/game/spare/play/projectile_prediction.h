#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace engine {
class Rigidbody;
}

namespace game {

// Moves thrown objects ahead of the game's time, to see where they will come down.
class ProjectilePredictionManager final : public SingletonMono<ProjectilePredictionManager> {
public:
    // Takes over an object with its current velocity. From now on it touches nothing, and only TickTrajectory
    // moves it.
    void AddProjectile(SceneObject& projectile);
    void TickTrajectory(float step);  // seconds; moves all these objects on

private:
    struct Flight {
        Ref<Rigidbody> body;
        Vec3 velocity;
    };
    std::vector<Flight> flights_;
};

}  // namespace game
