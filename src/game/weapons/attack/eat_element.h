#pragma once
#include "game/weapons/attack/weapon_parts.h"

namespace engine {
struct Template;
}

namespace game {

// A melee attack. An enemy whom it kills is eaten, which heals the hero.
class WeaponEatAttackElement final : public IWeaponAttackElement {
public:
    float healOnEat = 1;  // health
    float damage = 1;
    float hitImpulse = 5;
    const Template* healEffect = nullptr;  // over the hero

    HitType GetHitType() const override { return HitType::Melee; }
    void AttackAtTarget(Vec3 initialPosition, IHittable& target) override;

private:
    void Eat(EnemyFSM& enemy);
    Routine EatRoutine(Ref<EnemyFSM> enemy);
};

}  // namespace game
