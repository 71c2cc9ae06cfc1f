#include "game/spare/play/projectile_prediction.h"

#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"

namespace game {

void ProjectilePredictionManager::AddProjectile(SceneObject& projectile) {
    Rigidbody& body = *projectile.GetComponent<Rigidbody>();
    flights_.push_back({&body, body.Velocity()});
    body.SetKinematic(true);
    body.SetDetectsCollisions(false);
}

void ProjectilePredictionManager::TickTrajectory(float step) {
    std::erase_if(flights_, [](const Flight& flight) { return !flight.body; });
    for (Flight& flight : flights_) {
        flight.velocity *= std::exp(-flight.body->Drag() * step);
        if (flight.body->UsesGravity()) flight.velocity += Physics::Current().Gravity() * step;
        flight.body->Object().SetPosition(flight.body->Object().Position() + flight.velocity * step);
    }
}

}  // namespace game
