#pragma once
#include "game/enemies/brain/targeting.h"
#include "game/enemies/tuning/tuned.h"

namespace game {

struct RadiusTargetingData : TargetingData {
    float Radius = 8;                    // metres
    float MaxRadius = 30;                // metres; at this distance a mortar's shells are fastest
    bool IsAlertHighlightPlayer = true;  // during an alarm the enemy knows where the hero is, however far
    bool NeedCheckWalls = false;
    void Read(const TuningRow& row) override;
};

// Finds targets all around the enemy, within a radius.
class RadiusTargeting final : public Tuned<Targeting, RadiusTargetingData> {
public:
    bool HasTarget() const override;
    float GetDistance() const override { return data_.Radius; }
    float GetMaxDistance() const { return data_.MaxRadius; }

    bool CanBeAttacked(Vec3 position) const;
    bool Trackable(const ITarget& target) const;
    ITarget* GetNewTarget() const;

    void OnFrame() override;

private:
    bool AlarmShowsHero() const;
};

struct ProjectorTargetingData : TargetingData {
    float CircleRadius = 0;  // metres
    void Read(const TuningRow& row) override;
};

// Finds targets in a searchlight's circle on the floor.
class ProjectorTargeting final : public Tuned<Targeting, ProjectorTargetingData> {
public:
    Ref<SceneObject> circleTransform;  // the circle's middle

    float GetDistance() const override;  // throws an error, as a searchlight has none

    ITarget* DetectTarget() const;
    bool WithinProjector(const ITarget& target) const;

    void OnFrame() override;
};

}  // namespace game
