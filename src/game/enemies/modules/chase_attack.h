#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/enemies/modules/cone_attack.h"

namespace engine {
class Animator;
class NavigationAgent;
}  // namespace engine

namespace game {

// Base of attacks in which the enemy runs at his target until he is near enough to strike.
class ChaseAttackModFSM : public ConeAttackModFSM {
public:
    Event<Vec3> EventAttacked;  // raised by every strike that hits, with the enemy's position

    float killImpulse = 8;

    bool IsAggroed() const override;
    bool IsAttacking() const { return attack_.Running(); }
    void StartChase();
    void StopChase() { SetChaseState(false); }

    void OnCreated() override;

protected:
    virtual void SetChaseState(bool active);
    void RunToTarget();
    Vec3 ToTargetVec() const;
    void Hit(ITarget& target, float damage);

    Ref<NavigationAgent> agent_;
    Ref<Animator> animator_;
    InterfaceRef<ITarget> target_;
    RoutineHandle attack_;
    bool isChasing_ = false;
};

}  // namespace game
