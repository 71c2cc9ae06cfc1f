#include "game/enemies/brain/master.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/module.h"

namespace game {

void MasterFSM::OnEnabled() {
    // The handler stays while this component is disabled, since a disabled enemy can die, too.
    if (Damageable* health = GetComponent<Damageable>())
        health->EventDeath.AddOnce<&MasterFSM::OnOwnerDeath>(this);
}

void MasterFSM::OnOwnerDeath(Component*, IHittable*, float, Vec3) { SetEnabled(false); }

void MasterFSM::SwitchCurrent(ModuleFSM* next) {
    if (current_) {
        current_->Interrupt();
        current_->Active = false;
    }
    current_ = next;
    if (next) next->Active = true;
}

}  // namespace game
