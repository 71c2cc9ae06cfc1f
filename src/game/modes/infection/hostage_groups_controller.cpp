#include "game/modes/infection/hostage_groups_controller.h"

#include <algorithm>

#include "game/modes/infection/hostage_group.h"

namespace game {

HostageGroupsController::HostageGroupsController(const std::vector<HostageGroup*>& groups)
    : groups_(groups.begin(), groups.end()) {
    for (HostageGroup* group : groups)
        group->EventGroupRemoved.Add<&HostageGroupsController::OnGroupRemoved>(this);
}

void HostageGroupsController::OnGroupRemoved(HostageGroup& group) {
    if (std::erase(groups_, &group) > 0) EventHostageGroupsChanged();
}

HostageGroup* HostageGroupsController::GetCameraTargetGroup() const {
    const auto found =
        std::ranges::find_if(groups_, [](const Ref<HostageGroup>& group) { return group->isCameraTarget; });
    return found == groups_.end() ? nullptr : found->Get();
}

HostageGroup* HostageGroupsController::GetNearestGroup(Vec3 point) const {
    const auto nearest = std::ranges::min_element(
        groups_, {}, [=](const Ref<HostageGroup>& group) { return glm::distance(group->Position(), point); });
    return nearest == groups_.end() ? nullptr : nearest->Get();
}

void HostageGroupsController::SetArrows(bool active) {
    for (const Ref<HostageGroup>& group : groups_) group->ArrowActivate(active);
}

void HostageGroupsController::SetTimers(bool active) {
    for (const Ref<HostageGroup>& group : groups_) {
        group->ActivateTimers(active);
        group->SetTimersVisibility(active);
    }
}

}  // namespace game
