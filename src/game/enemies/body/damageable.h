#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace engine {
class SpriteRenderer;
struct Sprite;
}  // namespace engine

namespace game {

class HealthBar;

// What a body does when it dies, before EventDeath is raised.
class IDeathBehaviour {
public:
    virtual Routine DieRoutine() = 0;
    virtual ~IDeathBehaviour() = default;
};

// Sits beside a Damageable and may refuse hits, such as those that a shield stops.
class ICheckDamageImmunity {
public:
    // `hitDirection`: toward where the blow came from.
    virtual bool CanBeHit(HitType hitType, Vec3 hitDirection) const = 0;

protected:
    ~ICheckDamageImmunity() = default;
};

// One of a row of signs over a unit; each stands for one point of health.
struct HealthPoint {
    Ref<SpriteRenderer> bar;
    std::shared_ptr<Sprite> full, empty;
    Color emptyColor = kWhite;

    void Pop();
    void Disappear();
    void SetActive(bool active);

private:
    bool damaged_ = false;
    bool disappeared_ = false;
};

// The health of an enemy or a hostage.
class Damageable final : public Component {
public:
    enum class HealthType { Points, Bar, None };
    // Whether a hit on an enemy who isn't attacking counts double: never, only the first, or each.
    enum class CriticalDamage { None, Single, Multiple };

    DamageFunc EventDamage;  // raised by each hit that the unit survives
    DamageFunc EventDeath;   // raised once, after the death behaviour has run
    DamageFunc EventPostDeath;

    // --- set by templates
    float health = 1;  // set at the beginning; later what is left
    HealthType healthType = HealthType::None;
    CriticalDamage criticalDamage = CriticalDamage::None;
    std::vector<HealthPoint> healthPoints;
    Ref<HealthBar> healthBar;
    std::shared_ptr<IDeathBehaviour> deathBehaviour;  // may be null

    float Health() const { return health; }
    float HealthMax() const { return healthMax_; }
    void SetHealth(float value);  // also sets the maximum
    bool Died() const { return died_; }

    bool CanBeHit(HitType hitType, Vec3 direction) const;
    void GetHit(const Hit& hit);
    bool IsLastHit() const;         // whether the hero's next hit, with damage 1, will kill
    bool IsCriticalDamage() const;  // whether a hit now would count double
    void AddCriticalDamage(float& damage);

    void SetOwner(Unit* owner) { owner_ = owner; }  // the enemy whose health this is
    void DisableImmunity() { skipImmunityCheck_ = true; }
    void EnableImmunity() { skipImmunityCheck_ = false; }
    void ActivateHealthIndicator(bool active);
    void UpdateHealthBar();
    void UpdateHealthPoints();

    void OnCreated() override;
    void OnStarted() override;

private:
    Routine Die(Component* source, float damage, Vec3 impulse);

    InterfaceRef<Unit> owner_;  // null for anything but an enemy
    float healthMax_ = 1;
    bool died_ = false;
    bool hadCriticalDamage_ = false;
    bool skipImmunityCheck_ = false;
    std::vector<ICheckDamageImmunity*> immunities_;  // on the same object
};

}  // namespace game
