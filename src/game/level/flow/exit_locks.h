#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/play/power.h"

namespace game {

class LevelEndNode;

// On an exit that a device has locked: it opens when that cuts its power.
class EndNodePowerDisabler final : public Component, public IPowered {
public:
    void PowerOn() override;
    void PowerOff() override;

    void OnStarted() override;

private:
    void LockIfTargeted();

    Ref<LevelEndNode> endNode_;
};

// On an exit that stays locked until the safe of the level is open.
class EndNodeSafeRestriction final : public Component {
public:
    void OnStarted() override;

private:
    void Unlock();

    Ref<LevelEndNode> endNode_;
};

}  // namespace game
