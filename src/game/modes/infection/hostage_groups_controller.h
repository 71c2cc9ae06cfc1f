#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

class HostageGroup;

// Keeps the groups of hostages that were neither freed nor have turned into zombies.
class HostageGroupsController final : public Tracked {
public:
    Event<> EventHostageGroupsChanged;

    explicit HostageGroupsController(const std::vector<HostageGroup*>& groups);

    int HostageGroupsCount() const { return static_cast<int>(groups_.size()); }
    HostageGroup* GetCameraTargetGroup() const;       // null when none is marked
    HostageGroup* GetNearestGroup(Vec3 point) const;  // null when none is left
    void SetArrows(bool active);
    void StopAndHideTimers() { SetTimers(false); }
    void EnableAndShowTimers() { SetTimers(true); }

private:
    void OnGroupRemoved(HostageGroup& group);
    void SetTimers(bool active);

    std::vector<Ref<HostageGroup>> groups_;
};

}  // namespace game
