#pragma once
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// Gives back a part of the health that the hero lost while he had no armour, once nobody has hit him for a
// while.
class DelayedHealPerk final : public PlayerPerk {
public:
    float healDelay = 3;                    // seconds after the last hit
    float healFromDamageProportion = 0.5f;  // of the damage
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
    // Both are parts of the hero's full health.
    float regenHPPercentagePerTick = 0.05f;
    float regenAtHPPercentage = 0.4f;  // heals up to this part
    float tickTime = 1;                // seconds
    const Template* onHealEffect = nullptr;

    std::string GetPerkValue() const override { return PercentText(regenHPPercentagePerTick); }
    void Interrupt() { tickTimer_ = -tickTime; }  // delays the next healing step by one step's time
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

    float chanceNumber_ = 0;  // a random number for the next kill; below 0 when none was drawn
};

}  // namespace game
