#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/play/power.h"

namespace game {

class LevelEndNode;

// Locks an exit while it has power, if a device of the level can cut that power.
class EndNodePowerDisabler final : public Component, public IPowered {
public:
    void PowerOn() override;
    void PowerOff() override;

    void OnStarted() override;

private:
    void LockIfTargeted();

    Ref<LevelEndNode> endNode_;
};

// Locks an exit until the safe of the level is open.
class EndNodeSafeRestriction final : public Component {
public:
    void OnStarted() override;

private:
    void Unlock();

    Ref<LevelEndNode> endNode_;
};

}  // namespace game
