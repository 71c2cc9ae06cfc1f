#pragma once
#include "game/enemies/brain/targeting.h"
#include "game/enemies/tuning/tuned.h"

namespace game {

struct RadiusTargetingData : TargetingData {
    float Radius = 8;                    // metres
    float MaxRadius = 30;                // metres
    bool IsAlertHighlightPlayer = true;  // the alarm tells where the hero is, however far
    bool NeedCheckWalls = false;
    void Read(const TuningRow& row) override;
};

// Sees all around.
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

// Watches a circle on the floor.
class ProjectorTargeting final : public Tuned<Targeting, ProjectorTargetingData> {
public:
    Ref<SceneObject> circleTransform;  // its middle

    float GetDistance() const override;  // it has none: an error

    ITarget* DetectTarget() const;
    bool WithinProjector(const ITarget& target) const;

    void OnFrame() override;
};

}  // namespace game
