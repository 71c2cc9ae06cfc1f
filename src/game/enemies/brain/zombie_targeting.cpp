#include "game/enemies/brain/zombie_targeting.h"

#include "engine/scene/scene_object.h"
#include "game/core/units/units_manager.h"

namespace game {

void ZombieTargeting::OnFrame() {
    if (!currentTarget_)
        TickTargetFind();
    else if (!IsRegistered(*currentTarget_))
        ClearTarget();
}

void ZombieTargeting::TickTargetFind() {
    if (pace_.Due() && !hasSpecificTarget) SetNearestTarget();
}

ITarget* ZombieTargeting::GetNearestTarget() const {
    if (!UnitsManager::instance) return nullptr;
    const std::vector<ITarget*> targets = UnitsManager::instance->GetAllTargets(TargetsRoleMask);
    if (targets.empty()) return nullptr;
    return *std::ranges::min_element(targets, {}, [&](const ITarget* target) {
        return TargetExtensions::SqrDistanceTo(*target, Object().Position());
    });
}

ITarget* ZombieInfectionTargeting::GetNearestTarget() const {
    const IVictimChoice* choice = GetComponent<IVictimChoice>();
    ITarget* chosen = choice ? choice->GetTarget() : nullptr;
    return chosen ? chosen : ZombieTargeting::GetNearestTarget();
}

}  // namespace game
