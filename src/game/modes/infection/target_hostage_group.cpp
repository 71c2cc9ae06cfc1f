#include "game/modes/infection/target_hostage_group.h"

#include "game/enemies/body/damageable.h"
#include "game/modes/infection/hostage_group.h"

namespace game {

ITarget* TargetHostageGroup::GetTarget() const {
    if (!targetGroup) return nullptr;
    for (const Ref<HostageAI>& hostage : targetGroup->Hostages())
        if (hostage) return hostage.Get();
    return nullptr;
}

void ZombieAura::OnStarted() {
    if (Damageable* body = Object().GetComponentInParents<Damageable>())
        body->EventDeath.Add<&ZombieAura::OnDeath>(this);
}

void ZombieAura::OnDeath(Component*, IHittable*, float, Vec3) { Object().SetActive(false); }

}  // namespace game
