#pragma once

namespace game {

// How long an enemy takes to turn to what he noticed.
class EnemyRotationDuration {
public:
    virtual ~EnemyRotationDuration() = default;
    // In seconds, for an angle in degrees and a speed in degrees a second. `heardFirstRotationSpeedK` is a
    // factor on the time.
    virtual float GetRotationDuration(float angleDelta, float heardRotationSpeed,
                                      float heardFirstRotationSpeedK, bool atPanic) const = 0;
};

class SimpleEnemyRotationDuration final : public EnemyRotationDuration {
public:
    float GetRotationDuration(float angleDelta, float heardRotationSpeed, float heardFirstRotationSpeedK,
                              bool atPanic) const override {
        if (heardRotationSpeed <= 0) return 0;
        return angleDelta / heardRotationSpeed * heardFirstRotationSpeedK * (atPanic ? 0.33f : 1);
    }
};

// An enemy with a shield takes as long for a small turn as for a large one.
class ShieldedEnemyRotationDuration final : public EnemyRotationDuration {
public:
    float rotationDuration = 0.35f;

    float GetRotationDuration(float, float, float, bool) const override { return rotationDuration; }
};

}  // namespace game
