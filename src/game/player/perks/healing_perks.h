#pragma once
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// Gives back a part of what he lost without armour, when nobody has hit him for a while.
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

    float hitTimer_ = 0;      // seconds since the last hit that counted
    float hittedDamage_ = 0;  // not given back yet
};

// Heals him step by step while he is badly hurt.
class HealthRegenPerk final : public PlayerPerk {
public:
    // Parts of his full health.
    float regenHPPercentagePerTick = 0.05f;
    float regenAtHPPercentage = 0.4f;  // up to here
    float tickTime = 1;                // seconds
    const Template* onHealEffect = nullptr;

    std::string GetPerkValue() const override { return PercentText(regenHPPercentagePerTick); }
    void Interrupt() { tickTimer_ = -tickTime; }  // the next step is left out
    void OnFrame() override;

private:
    void Heal();

    float tickTimer_ = 0;
};

// Kills heal him, if he is lucky.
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

    float chanceNumber_ = 0;  // drawn for the next kill; below 0: not yet
};

}  // namespace game
