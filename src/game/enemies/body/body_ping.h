#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;

// Lets a body flash white: a hit one at once, a corpse when an enemy notices it.
class BodyPing final : public Component {
public:
    void PingBody(float duration, float startDelay);  // seconds
    void PingDeadBody();
};

class PingOnDamage final : public Component {
public:
    void OnCreated() override;

private:
    void Ping(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

// A living enemy shows through walls; his corpse does not.
class DisableSilhouetteOnDeath final : public Component {
public:
    void OnCreated() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
};

}  // namespace game
