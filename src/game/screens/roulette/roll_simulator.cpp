#include "game/screens/roulette/roll_simulator.h"

#include <algorithm>

namespace game {
namespace {
constexpr float kSlowest = 0.2f;  // the speed falls no lower than this, times the tick's seconds
}

void RollSimulator::StartRoll(int targetIndex, int skipIndex, int numberOfElements) {
    const bool skips = skipIndex >= 0;
    skipIndex_ = skipIndex;
    elements_ = numberOfElements - skips;
    const auto n = static_cast<float>(elements_);
    const int target = targetIndex - (skips && targetIndex >= skipIndex);
    const int laps = static_cast<int>(n / timeOfFirstRollLap * rollTime * 0.5f / n);
    // The light slows down evenly, so on average it is half as fast as at the start.
    const float distance = static_cast<float>(laps * elements_ + target) + 0.5f;
    Speed = distance * 2 / rollTime;
    acceleration_ = Speed / rollTime;
    rollTimer_ = positionFloat_ = 0;
}

bool RollSimulator::Proceed(float deltaTime) {
    if (rollTimer_ >= rollTime) return true;
    rollTimer_ += deltaTime;
    positionFloat_ += Speed * deltaTime;
    Speed = std::max(Speed - acceleration_ * deltaTime, deltaTime * kSlowest);
    prevPosition_ = CurrentPosition;
    CurrentPosition = static_cast<int>(positionFloat_) % elements_;
    if (skipIndex_ >= 0 && CurrentPosition >= skipIndex_) ++CurrentPosition;
    return false;
}

}  // namespace game
