#include "game/enemies/brain/module.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/body/damageable.h"

namespace game {

void ModuleFSM::OnEnabled() {
    // The handler stays while this component is disabled, since a disabled enemy can die, too.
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
