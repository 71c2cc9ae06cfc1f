#pragma once
#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "game/core/units/hit.h"
#include "game/weapons/player_projectiles/hero_explosion.h"

namespace engine {
class Animator;
class NavigationAgent;
}  // namespace engine

namespace game {

class Damageable;
class EverywhereWalker;

// A burger that runs about with the hero, and at enemies who come near or hurt him. There it explodes.
class MiniBurgerAI final : public Component {
public:
    static inline int Amount = 0;  // number of burgers that are alive now

    float minDistanceToPlayer = 1;  // metres from its target at which the burger stops
    float sleepAtBornTime = 1;      // seconds
    float walkSpeed = 5;            // metres a second
    float attackSpeed = 7;
    float aggroRange = 6;  // metres in which the burger looks for enemies
    // Maps the burger's speed, as a fraction of its full speed, to the speed of its legs' animation. Empty:
    // the two are equal.
    Curve legsCurve;

    HeroExplosion explosion;
    float MyActivationDistance = 1.2f;    // metres from an enemy at which it explodes
    float AutoActivationDistance = 1.5f;  // metres from the fresh corpse of its target at which it explodes

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    bool Roams() const;
    Vec3 ApproachPoint() const;
    void UpdateTargeting();
    void LookForEnemies();
    void FollowHero();
    void Attack(Damageable& enemy);
    void OnHeroHurt(HitType type, Component* source, float damage);
    void Explode();

    Ref<EverywhereWalker> walker_;
    Ref<NavigationAgent> agent_;
    Ref<Animator> animator_;  // may be null
    float sleepAtBornTimer_ = 0;
    float playerHittedTimer_ = 0;  // seconds in which the burger ignores further hits on the hero
    Ref<SceneObject> target_;
    Ref<Damageable> targetDamageable_;  // null: the burger follows the hero
};

}  // namespace game
