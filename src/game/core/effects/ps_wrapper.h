#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

enum class PSType {
    Blood = 0,
    Reflection = 1,
    Key = 2,
    Money = 3,
    Gold = 4,
    Tokens = 5,
    SurvivalExperience = 6,
    RobotBlood = 7,
};

// Makes a particle effect one that a pool can hand out and take back. It sits on the effect's root, beside
// the first of its particle systems.
class PSWrapper : public Component {
public:
    PSType psType = PSType::Blood;
    static inline Event<PSWrapper&> EventReleased;  // it has run its course

    void Play(Vec3 position, Quat rotation);
    // Runs under the parent, if there is one, and comes back to where it was when its last particle is gone.
    void PlayThenRelease(Vec3 position, Quat rotation, SceneObject* parent);
    float Duration() const { return duration_; }  // scaled seconds

    void OnCreated() override;

private:
    Routine ReleaseLater(Ref<SceneObject> home);

    Ref<ParticleSystem> particleSystem_;
    float duration_ = 0;
};

}  // namespace game
