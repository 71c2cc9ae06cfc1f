#pragma once
#include <vector>

#include "game/base/shared_values.h"
#include "game/base/singletons.h"

namespace game {

// Remembers the way that the hero came, so that the hostages who follow him walk in his steps, one behind the
// other.
class QueuePositionsCalculator final : public SingletonMono<QueuePositionsCalculator> {
public:
    static constexpr int kMaxQueue = 11;  // further hostages crowd at the end of the queue

    // How many samples of the way lie between two places of the queue: after the hero has run for a while,
    // and when he sets out.
    int runQueueInterval = 14, idleQueueInterval = 9;
    FloatReference playerSpeedK = SharedValues::stickSpeed;

    Vec3 GetQueuePosition(int queueIndex) const;  // 0 is right behind the hero
    bool HasQueuePosition(int queueIndex) const;  // whether the hero has come far enough for this place
    // Physics steps from one sample to the next, at a fraction of the hero's full speed; 0 while he stands.
    static int GetPeriodFromSpeed(float speed);

    void OnCreated() override;
    void OnPhysicsStep() override;

private:
    int LongestInterval() const { return std::max(runQueueInterval, idleQueueInterval); }
    int Period() const { return GetPeriodFromSpeed(playerSpeedK.Value()); }

    std::vector<Vec3> delayedPositions_;  // the newest first
    float intervalLerpPercentage_ = 0;
    int currentInterval_ = 0;
    int nTick_ = 0;
    int nShifted_ = 0;
};

}  // namespace game
