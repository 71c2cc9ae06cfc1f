#pragma once
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// Who hits him faces a turret.
class TurretSpawnPerk final : public PlayerPerk {
public:
    float spawnCooldown = 8;                 // seconds
    float initialCooldown = 2;               // seconds before the first
    const Template* turretPrefab = nullptr;  // with a HackerTurretAI
    // For whoever builds the game: A drops one too. Without Shift it also leads to the level before.
    static inline bool withKey = false;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType, Component* source, float);

    float hitTimer_ = 0;  // seconds since the last turret
};

// Who hits him meets a small burger with a temper.
class MiniBurgersPerk final : public PlayerPerk {
public:
    float burgerCooldown = 6;   // seconds
    float spawnJumpHeight = 2;  // units
    float spawnDistance = 2;
    int maxBurgerAmount = 2;                     // with more, none comes
    const Template* miniBurgerPrefab = nullptr;  // with a MiniBurgerAI

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType hitType, Component*, float);
    void Throw(Vec3 landing) const;

    float hitTimer_ = 0;  // seconds since the last
};

}  // namespace game
