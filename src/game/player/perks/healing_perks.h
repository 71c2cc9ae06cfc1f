#pragma once
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// Heals a part of the damage some time after the last hit. Hits that leave the hero some armour don't count,
// nor do indirect ones.
class DelayedHealPerk final : public PlayerPerk {
public:
    float healDelay = 3;                    // seconds after the last hit
    float healFromDamageProportion = 0.5f;  // fraction of the damage that is healed
    const Template* onHealEffect = nullptr;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType hitType, Component* source, float damage);
    void Heal(float amount);

    float hitTimer_ = 0;      // seconds since the last hit that the perk will heal
    float hittedDamage_ = 0;  // damage that the perk hasn't healed yet
};

// Heals the hero step by step while he is badly hurt.
class HealthRegenPerk final : public PlayerPerk {
public:
    // Both are fractions of the hero's full health.
    float regenHPPercentagePerTick = 0.05f;
    float regenAtHPPercentage = 0.4f;  // heals up to this fraction
    float tickTime = 1;                // seconds
    const Template* onHealEffect = nullptr;

    std::string GetPerkValue() const override { return PercentText(regenHPPercentagePerTick); }
    void Interrupt() { tickTimer_ = -tickTime; }  // the next healing step comes after twice tickTime
    void OnFrame() override;

private:
    void Heal();

    float tickTimer_ = 0;
};

// Each kill may heal the hero.
class VampirismPerk final : public PlayerPerk {
public:
    float healthRegenPerKill = 0.5f;
    float healthRegenChance = 0.3f;
    const Template* onHealEffect = nullptr;

    void OnStarted() override;

private:
    bool NeedsWeapon() const override { return true; }
    void OnPreHit(class EnemyFSM&);
    void OnEnemyKill(class EnemyFSM&);

    float chanceNumber_ = 0;  // a random number for the next kill; below 0: that kill draws one
};

}  // namespace game
