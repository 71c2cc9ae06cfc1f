#pragma once
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class Animator;
}

namespace game {

struct SweepModData : MovementModData {
    float rotationTime = 0;  // seconds for a full swing: to both sides and back to the middle
    float rotationSpan = 0;  // degrees to each side
    float waitTime = 0;      // seconds between two swings
    float timeOffset = 0;    // seconds by which the first swing is longer
    void Read(const TuningRow& row) override;
};

// A calm enemy stands and turns from side to side.
class SweepModFSM final : public MovementModFSM {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<SweepModData>(); }
    void Setup(IDataProvider& data) override;
    void Act(float delta) override;
    void Interrupt() override;
    bool IsFinished() const override { return false; }
    void Enable() override {}
    void Disable() override {}
    float GetPrevAng() const override { return firstAngle_; }  // the enemy begins again there

    void OnCreated() override;
    void OnStarted() override;

private:
    SweepModData data_;
    Ref<Animator> animator_;
    float rotationTimer_ = 0;
    float firstAngle_ = 0;
    bool waiting_ = false;
    bool interrupted_ = false;
};

}  // namespace game
