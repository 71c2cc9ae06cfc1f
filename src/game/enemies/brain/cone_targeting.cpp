#include "game/enemies/brain/cone_targeting.h"

#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {
namespace {
constexpr float kEyeHeight = 0.25f;  // metres; lower walls hide no target
}

void ConeTargetingData::Read(const TuningRow& row) {
    row.Read("VisionDistance", VisionDistance);
    row.Read("VisionAng", VisionAng);
}

void ConeTargeting::Setup(IDataProvider& data) {
    const ConeTargetingData& record = DataProvider::GetData<ConeTargetingData>(data, *this);
    visionAngle_ = record.VisionAng;
    visionDistance_ = record.VisionDistance;
    Initialized = true;
}

void ConeTargeting::OnFrame() {
    if (!currentTarget_) TickTargetFind();
    if (!currentTarget_) return;
    if (focusPlayerFirst && currentTarget_->Role() != UnitRole::Player)
        SetHigherRolePriority(UnitRole::Player);
    if (!Trackable(*currentTarget_)) ClearTarget();
}

void ConeTargeting::TickTargetFind() {
    if (pace_.Due() && !hasSpecificTarget) currentTarget_ = GetNewTarget();
}

std::vector<ITarget*> ConeTargeting::FindInRange() const {
    std::vector<ITarget*> targets = DetectNearestTargets(Object().Position(), visionDistance_);
    std::erase_if(targets, [&](const ITarget* target) { return !InShootRange(target->Position()); });
    return targets;
}

ITarget* ConeTargeting::GetNewTarget() const {
    const std::vector<ITarget*> targets = FindInRange();
    if (targets.empty()) return nullptr;
    return focusPlayerFirst ? PreferHero(targets, targets.front()) : targets.front();
}

void ConeTargeting::SetHigherRolePriority(UnitRole role) {
    for (ITarget* target : FindInRange())
        if (target->Role() == role) {
            currentTarget_ = target;
            return;
        }
}

bool ConeTargeting::Trackable(const ITarget& target) const {
    return IsRegistered(target) && InShootRange(target.Position());
}

bool ConeTargeting::HasTarget() const { return currentTarget_ && Trackable(*currentTarget_); }

bool ConeTargeting::InShootRange(Vec3 position) const {
    const Vec3 eye = Object().Position();
    const Vec3 way = position - eye;
    const float distance = glm::length(way);
    if (distance < kShortestDirection) return false;
    if (!InConeXZ(way, visionDistance_, visionAngle_, Object().Forward())) return false;
    if (Angle(way, kUp) < 90 - MaxUpShootAng) return false;
    const bool inSmoke = owner_ && owner_->InSmoke();
    const LayerMask blocks = wallsMask | (inSmoke ? 0 : MaskOf(layers::kSmoke));
    return !Physics::Current().Raycast(eye + kUp * kEyeHeight, SetY(way, 0), distance, blocks);
}

}  // namespace game
