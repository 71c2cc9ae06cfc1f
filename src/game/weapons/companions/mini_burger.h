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

    float minDistanceToPlayer = 1;  // units from its target at which the burger stops
    float sleepAtBornTime = 1;      // seconds
    float walkSpeed = 5;            // units a second
    float attackSpeed = 7;
    float aggroRange = 6;  // units in which the burger looks for enemies
    // Speed of the legs' animation, by the part of the full speed at which the burger runs; when this curve
    // is empty, they are equal.
    Curve legsCurve;

    HeroExplosion explosion;
    float MyActivationDistance = 1.2f;    // units from an enemy at which it explodes
    float AutoActivationDistance = 1.5f;  // units from an enemy who has just died at which it explodes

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
