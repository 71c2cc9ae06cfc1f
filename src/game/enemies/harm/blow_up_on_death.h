#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
struct Template;
}

namespace game {

class IHittable;
class ITarget;

// Lets an enemy explode when he dies, which hurts his targets around him.
class BlowUpOnDeath final : public Component {
public:
    const Template* explosionEffect = nullptr;
    AudioPlace audioPlace = AudioPlace::Explosion;
    float damage = 1;
    float hitRadius = 2;   // metres
    float hitImpulse = 8;  // metres a second

    void Hit(ITarget& hitTarget);

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

}  // namespace game
