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

// Lets a pool hand out a particle effect and take it back. It sits on the effect's root, beside the first of
// its particle systems.
class PSWrapper : public Component {
public:
    PSType psType = PSType::Blood;
    static inline Event<PSWrapper&> EventReleased;  // the effect has ended

    void Play(Vec3 position, Quat rotation);
    // Plays under `parent`, if there is one. When its last particle is gone, the object goes back to its
    // former parent, and EventReleased is raised.
    void PlayThenRelease(Vec3 position, Quat rotation, SceneObject* parent);
    float Duration() const { return duration_; }  // scaled seconds

    void OnCreated() override;

private:
    Routine ReleaseLater(Ref<SceneObject> home);

    Ref<ParticleSystem> particleSystem_;
    float duration_ = 0;
};

}  // namespace game
