#include "game/level_content/hostages/hostage_queue.h"

#include "game/character/character.h"
#include "game/core/play/hero_place.h"

namespace game {
namespace {
constexpr float kIntervalLerpSpeed = 0.1f;  // fraction of the change to runQueueInterval, each second
constexpr int kBlendBack = 5;   // samples back to the place that is blended in while the hero is slow
constexpr float kStep = 0.04f;  // metres between two samples, at least
}  // namespace

void QueuePositionsCalculator::OnCreated() {
    delayedPositions_.assign(static_cast<size_t>(LongestInterval() * kMaxQueue + 1), kZero);
    currentInterval_ = idleQueueInterval;
}

int QueuePositionsCalculator::GetPeriodFromSpeed(float speed) {
    return speed > 0.33f ? 1 : speed > 0.2f ? 2 : speed > 0.1f ? 3 : speed > 0 ? 5 : 0;
}

void QueuePositionsCalculator::OnPhysicsStep() {
    const int period = Period();
    const bool due = Character::instance && period > 0 && nTick_ % period == 0;
    // While the hero runs against a wall, the queue behind him must not move up.
    if (due && glm::distance(HeroPlace(), delayedPositions_.front()) < kStep) return;
    if (period == 0 || !Character::instance) {
        intervalLerpPercentage_ = 0;
    } else {
        intervalLerpPercentage_ =
            std::min(intervalLerpPercentage_ + kIntervalLerpSpeed * Time::Delta(), playerSpeedK.Value());
        if (due) {
            std::shift_right(delayedPositions_.begin(), delayedPositions_.end(), 1);
            delayedPositions_.front() = HeroPlace();
            ++nShifted_;
        }
    }
    ++nTick_;
    const auto more = static_cast<float>(runQueueInterval - idleQueueInterval);
    currentInterval_ =
        static_cast<int>(static_cast<float>(idleQueueInterval) + more * Clamp01(intervalLerpPercentage_));
}

bool QueuePositionsCalculator::HasQueuePosition(int queueIndex) const {
    return LongestInterval() * (std::min(queueIndex, kMaxQueue - 1) + 1) < nShifted_;
}

Vec3 QueuePositionsCalculator::GetQueuePosition(int queueIndex) const {
    const int last = static_cast<int>(delayedPositions_.size()) - 1;
    const int place = std::min(currentInterval_ * (queueIndex + 1), last);
    const Vec3 at = delayedPositions_[static_cast<size_t>(place)];
    const int period = Period();
    if (period <= 1) return at;
    const Vec3 older = delayedPositions_[static_cast<size_t>(std::min(place + kBlendBack, last))];
    return Lerp(at, older, static_cast<float>(nTick_ % period) / static_cast<float>(period));
}

}  // namespace game
