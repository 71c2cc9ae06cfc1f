#include "game/projectiles/blast.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"

namespace game::blast {

void Strike(const Place& place, BreakSource source, const HitUnit& hit) {
    // What is hit may remove other things that were found, so they are held as Refs.
    std::vector<Ref<Collider>> found;
    for (Collider* collider : Physics::Current().OverlapSphere(place.center, place.radius, place.mask))
        found.emplace_back(collider);
    for (const Ref<Collider>& collider : found) {
        if (!collider) continue;
        const SceneObject& object = collider->Object();
        if (auto* prop = object.GetComponent<Breakable>())
            prop->BreakIfAllowed(place.center, Normalized(object.Position() - place.center), source);
        if (auto* unit = object.GetComponent<ITarget>()) hit(*unit);
    }
}

}  // namespace game::blast
