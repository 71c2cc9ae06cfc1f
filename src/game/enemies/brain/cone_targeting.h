#pragma once
#include "game/enemies/brain/targeting.h"

namespace game {

struct ConeTargetingData : TargetingData {
    float VisionDistance = 8;  // metres
    float VisionAng = 45;      // degrees, the cone's whole angle
    void Read(const TuningRow& row) override;
};

// Finds targets within a cone in front of its object, unless walls or smoke hide them. The hero comes before
// hostages.
class ConeTargeting final : public Targeting {
public:
    static constexpr float MaxUpShootAng = 40;  // degrees above the horizon

    bool focusPlayerFirst = true;
    bool hasSpecificTarget = false;  // the component never searches for a target by itself

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<ConeTargetingData>();
    }
    void Setup(IDataProvider& data) override;
    bool HasTarget() const override;
    float GetDistance() const override { return visionDistance_; }
    float VisionAngle() const { return visionAngle_; }

    bool InShootRange(Vec3 position) const;
    bool Trackable(const ITarget& target) const;
    ITarget* GetNewTarget() const;
    // Switches to the nearest target with this role that it sees, if there is one.
    void SetHigherRolePriority(UnitRole role);
    void TickTargetFind();
    void ChangeVisionAngle(float angle) { visionAngle_ = angle; }
    void MultiplyVisionDistance(float by) { visionDistance_ *= by; }
    void SetOwner(ITarget& owner) { owner_ = &owner; }

    void OnFrame() override;

private:
    std::vector<ITarget*> FindInRange() const;

    float visionAngle_ = 0;
    float visionDistance_ = 0;
    SearchPace pace_;
};

}  // namespace game
