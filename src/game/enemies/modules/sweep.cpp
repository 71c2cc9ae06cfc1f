#include "game/enemies/modules/sweep.h"

#include "engine/animation/animator.h"

namespace game {

void SweepModData::Read(const TuningRow& row) {
    row.Read("SweepRotationTime", rotationTime);
    row.Read("SweepRotationSpan", rotationSpan);
    row.Read("SweepWaitTime", waitTime);
    row.Read("SweepTimeOffset", timeOffset);
}

void SweepModFSM::Setup(IDataProvider& data) {
    data_ = DataProvider::GetData<SweepModData>(data, *this);
    rotationTimer_ = -data_.timeOffset;
    Initialized = true;
}

void SweepModFSM::OnCreated() { animator_ = GetComponent<Animator>(); }
void SweepModFSM::OnStarted() { firstAngle_ = ToEuler(Object().Rotation()).y; }

void SweepModFSM::Interrupt() {
    MovementModFSM::Interrupt();
    interrupted_ = true;
}

void SweepModFSM::Act(float delta) {
    constexpr float kMiddle = 0.49f;  // fraction of a swing after which the enemy looks straight ahead
    if (data_.rotationTime <= 0) return;
    if (std::exchange(interrupted_, false)) {
        if (animator_) animator_->turnsRoot = false;
        rotationTimer_ = data_.rotationTime * kMiddle;
        tween::Kill(&Object());
        waiting_ = false;
    }
    rotationTimer_ += delta;
    if (waiting_) {
        if (rotationTimer_ <= data_.waitTime) return;
        waiting_ = false;
        rotationTimer_ = 0;
        return;
    }
    float side = std::sin(rotationTimer_ / data_.rotationTime * kPi * 2.01f);
    if (rotationTimer_ > data_.rotationTime) {
        side = 0;
        rotationTimer_ = 0;
        waiting_ = true;
    }
    Object().SetRotation(Yaw(firstAngle_ + data_.rotationSpan * side));
}

}  // namespace game
