#include "game/enemies/brain/zombie_targeting.h"

#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/units_manager.h"

namespace game {

void ZombieTargeting::OnFrame() {
    if (!currentTarget_)
        TickTargetFind();
    else if (!IsStillThere(*currentTarget_))
        ClearTarget();
}

void ZombieTargeting::TickTargetFind() {
    if (pace_.Due() && !hasSpecificTarget) SetNearestTarget();
}

void ZombieTargeting::SetNearestTarget() { currentTarget_ = Gameplay::going ? GetNearestTarget() : nullptr; }

ITarget* ZombieTargeting::GetNearestTarget() const {
    if (!UnitsManager::instance) return nullptr;
    const std::vector<ITarget*> targets = UnitsManager::instance->GetAllTargets(TargetsRoleMask);
    if (targets.empty()) return nullptr;
    return *std::ranges::min_element(targets, {}, [&](const ITarget* target) {
        return TargetExtensions::SqrDistanceTo(*target, Object().Position());
    });
}

ITarget* ZombieInfectionTargeting::ChosenVictim() const {
    const IVictimChoice* choice = GetComponent<IVictimChoice>();
    return choice ? choice->GetTarget() : nullptr;
}

ITarget* ZombieInfectionTargeting::GetNearestTarget() const {
    ITarget* chosen = ChosenVictim();
    return chosen ? chosen : ZombieTargeting::GetNearestTarget();
}

bool ZombieInfectionTargeting::IsStillThere(const ITarget& target) const {
    return &target == ChosenVictim() || ZombieTargeting::IsStillThere(target);
}

}  // namespace game
