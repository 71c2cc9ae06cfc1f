#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;

// Makes a body flash white, for example when it is hit, or when an enemy or a camera notices the corpse.
class BodyPing final : public Component {
public:
    // The body is white at once. A quarter of a second after `startDelay` the white begins to fade, in
    // `duration` seconds.
    void PingBody(float duration, float startDelay);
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
