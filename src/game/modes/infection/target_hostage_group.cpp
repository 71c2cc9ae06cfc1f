#include "game/modes/infection/target_hostage_group.h"

#include "game/core/play/hero_place.h"
#include "game/enemies/body/damageable.h"
#include "game/modes/infection/hostage_group.h"

namespace game {

ITarget* TargetHostageGroup::GetTarget() const {
    constexpr float kNoticesHero = 7;  // metres
    if (!targetGroup || glm::distance(HeroPlace(), Object().Position()) < kNoticesHero) return nullptr;
    return targetGroup->Object().GetComponentInChildren<HostageAI>();
}

void ZombieAura::OnStarted() {
    if (Damageable* body = Object().GetComponentInParents<Damageable>())
        body->EventDeath.Add<&ZombieAura::OnDeath>(this);
}

void ZombieAura::OnDeath(Component*, IHittable*, float, Vec3) { Object().SetActive(false); }

}  // namespace game
