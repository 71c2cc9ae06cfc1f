#include "game/level/flow/exit_locks.h"

#include "game/base/hierarchy_ext.h"
#include "game/core/text/localized_constants.h"
#include "game/level/flow/level_end_node.h"
#include "game/level_content/devices/device_disabler.h"
#include "game/level_content/minigames/mini_game.h"
#include "game/level_content/props/safe_chest.h"

namespace game {
namespace {
constexpr float kLockDelay = 0.5f;  // seconds after the start of the level
}

void EndNodePowerDisabler::OnStarted() {
    endNode_ = GetComponent<LevelEndNode>();
    SingletonTimer::AddTimer<&EndNodePowerDisabler::LockIfTargeted>(kLockDelay, this);
}

void EndNodePowerDisabler::LockIfTargeted() {
    const std::vector<DeviceDisablerGeneral*> disablers = Find<DeviceDisablerGeneral>();
    if (std::any_of(disablers.begin(), disablers.end(),
                    [&](const DeviceDisablerGeneral* disabler) { return disabler->IsTarget(Object()); }))
        PowerOn();
}

void EndNodePowerDisabler::PowerOn() { endNode_->AddRestriction(*this, LocalizedConstants::NoPowerError); }
void EndNodePowerDisabler::PowerOff() { endNode_->RemoveRestriction(*this); }

void EndNodeSafeRestriction::OnStarted() {
    endNode_ = GetComponent<LevelEndNode>();
    const std::vector<SafeChestGiver*> safes = Find<SafeChestGiver>();
    if (safes.empty()) return;
    endNode_->AddRestriction(*this, LocalizedConstants::SafeError);
    safes.front()->minigame->EventCompleted.Add<&EndNodeSafeRestriction::Unlock>(this);
}

void EndNodeSafeRestriction::Unlock() { endNode_->RemoveRestriction(*this); }

}  // namespace game
