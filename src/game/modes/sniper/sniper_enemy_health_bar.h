#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class Damageable;
class HealthBar;
class IHittable;

// Shows a sniper target's health for a while after each hit.
class SniperEnemyHealthBar final : public Component {
public:
    Ref<Damageable> damageable;
    float timeToShow = 2.5f;  // seconds

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    Ref<HealthBar> healthBar_;
    float timer_ = 0;
};

}  // namespace game
