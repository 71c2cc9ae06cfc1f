#include "game/enemies/brain/targeting.h"

#include "engine/scene/scene_object.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/units_manager.h"

namespace game {

void Targeting::OnCreated() {
    owner_ = GetComponent<ITarget>();
    TargetsRoleMask = targetsRole;
}

void Targeting::OnStarted() { Gameplay::EventFinished.Add<&Targeting::Disable>(this); }

void Targeting::Disable() {
    SetEnabled(false);
    ClearTarget();
}

bool Targeting::IsRegistered(const ITarget& target) const {
    return UnitsManager::instance && UnitsManager::instance->Contains(target);
}

std::vector<ITarget*> Targeting::DetectNearestTargets(Vec3 position, float visionDistance) const {
    if (!Gameplay::going || !UnitsManager::instance) return {};
    std::vector<ITarget*> targets =
        UnitsManager::instance->GetTargets(owner_.Get(), TargetsRoleMask, position, visionDistance);
    if (targets.size() > 1)
        std::ranges::stable_sort(targets, {}, [&](const ITarget* target) {
            return TargetExtensions::SqrDistanceTo(*target, position);
        });
    return targets;
}

ITarget* Targeting::PreferHero(const std::vector<ITarget*>& targets, ITarget* otherwise) {
    const auto found = std::ranges::find(targets, UnitRole::Player, &ITarget::Role);
    return found == targets.end() ? otherwise : *found;
}

}  // namespace game
