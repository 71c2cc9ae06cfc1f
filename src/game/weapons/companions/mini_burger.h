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

// Runs about with the hero, and at whoever comes near or hurts him; there it explodes.
class MiniBurgerAI final : public Component {
public:
    static inline int Amount = 0;  // alive now

    float minDistanceToPlayer = 1;  // units before its target at which it stops
    float sleepAtBornTime = 1;      // seconds
    float walkSpeed = 5;            // units a second
    float attackSpeed = 7;
    float aggroRange = 6;  // units in which it looks for enemies
    Curve legsCurve;       // from the part of its full speed to that of the legs; none: the same

    HeroExplosion explosion;
    float MyActivationDistance = 1.2f;    // units from an enemy at which it explodes
    float AutoActivationDistance = 1.5f;  // the same when he has just died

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
    Ref<Animator> animator_;  // may be none
    float sleepAtBornTimer_ = 0;
    float playerHittedTimer_ = 0;  // seconds in which it does not take notice again
    Ref<SceneObject> target_;
    Ref<Damageable> targetDamageable_;  // none: it follows the hero
};

}  // namespace game
