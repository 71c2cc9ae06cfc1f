#include "game/enemies/brain/master.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/module.h"

namespace game {

void MasterFSM::OnEnabled() {
    Damageable* health = GetComponent<Damageable>();
    if (!health) return;
    health->EventDeath.Remove<&MasterFSM::OnOwnerDeath>(this);
    health->EventDeath.Add<&MasterFSM::OnOwnerDeath>(this);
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
