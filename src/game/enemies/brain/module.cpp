#include "game/enemies/brain/module.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/body/damageable.h"

namespace game {

void ModuleFSM::OnEnabled() {
    // For good, as death finds the disabled, too.
    if (Damageable* health = GetComponent<Damageable>())
        health->EventDeath.AddOnce<&ModuleFSM::OnOwnerDeath>(this);
}

void ModuleFSM::OnOwnerDeath(Component*, IHittable*, float, Vec3) {
    Disable();
    StopAllRoutines();
    StopHearing();
    SetEnabled(false);
}

bool ModuleFSM::OwnerDied() const {
    const Damageable* health = GetComponent<Damageable>();
    return health && health->Died();
}

}  // namespace game
