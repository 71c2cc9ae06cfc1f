#include "game/enemies/brain/area_targeting.h"

#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/base/random_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/alert_enabler.h"

namespace game {

void RadiusTargetingData::Read(const TuningRow& row) {
    row.Read("Radius", Radius);
    row.Read("MaxRadius", MaxRadius);
    row.Read("IsAlertHighlightPlayer", IsAlertHighlightPlayer);
    row.Read("NeedCheckWalls", NeedCheckWalls);
}
void ProjectorTargetingData::Read(const TuningRow& row) { row.Read("CircleRadius", CircleRadius); }

// --- all around

void RadiusTargeting::OnFrame() {
    if (Time::Tick() % 2 != 0) return;
    if (currentTarget_ && !Trackable(*currentTarget_)) ClearTarget();
    if (!currentTarget_) currentTarget_ = GetNewTarget();
}

bool RadiusTargeting::AlarmShowsHero() const {
    return data_.IsAlertHighlightPlayer && AlertEnabler::IsEnabled() && PlayerTargetUnit::instance &&
           !PlayerStatsHandler::instance->Dead() &&
           TargetMasks::IsInMask(PlayerTargetUnit::instance->Role(), TargetsRoleMask);
}

ITarget* RadiusTargeting::GetNewTarget() const {
    if (AlarmShowsHero()) return PlayerTargetUnit::instance.Get();
    std::vector<ITarget*> targets = DetectNearestTargets(Object().Position(), data_.Radius);
    std::erase_if(targets, [&](const ITarget* target) { return !CanBeAttacked(target->Position()); });
    return targets.empty() ? nullptr : PreferHero(targets, targets.front());
}

bool RadiusTargeting::Trackable(const ITarget& target) const {
    if (!IsRegistered(target) || !TargetMasks::IsInMask(target.Role(), TargetsRoleMask)) return false;
    const bool isHero = PlayerTargetUnit::instance == dynamic_cast<const PlayerTargetUnit*>(&target);
    return (AlertEnabler::IsEnabled() && isHero) || CanBeAttacked(target.Position());
}

bool RadiusTargeting::HasTarget() const { return currentTarget_ && Trackable(*currentTarget_); }

bool RadiusTargeting::CanBeAttacked(Vec3 position) const {
    const Vec3 way = position - Object().Position();
    const float distance = glm::length(way);
    if (distance > data_.Radius) return false;
    return !data_.NeedCheckWalls ||
           !Physics::Current().Raycast(Object().Position(), way, distance, masks::kWalls);
}

// --- a searchlight

float ProjectorTargeting::GetDistance() const { throw Error("a searchlight has no distance"); }

void ProjectorTargeting::OnFrame() {
    if (!currentTarget_)
        currentTarget_ = DetectTarget();
    else if (!WithinProjector(*currentTarget_))
        ClearTarget();
}

ITarget* ProjectorTargeting::DetectTarget() const {
    const std::vector<ITarget*> targets =
        DetectNearestTargets(circleTransform->Position(), data_.CircleRadius);
    return targets.empty() ? nullptr : PreferHero(targets, ReturnRandom(targets));
}

bool ProjectorTargeting::WithinProjector(const ITarget& target) const {
    return IsRegistered(target) && TargetExtensions::SqrDistanceTo(target, circleTransform->Position()) <
                                       data_.CircleRadius * data_.CircleRadius;
}

}  // namespace game
