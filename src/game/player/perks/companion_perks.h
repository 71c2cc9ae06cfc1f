#pragma once
#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// When the hero is hit, a turret appears beside him.
class TurretSpawnPerk final : public PlayerPerk {
public:
    float spawnCooldown = 8;                 // seconds
    float initialCooldown = 2;               // seconds before the first turret can appear
    const Template* turretPrefab = nullptr;  // with a HackerTurretAI
    // For developers: the A key drops a turret, too. Without Shift, that key also opens the previous level.
    static inline bool withKey = false;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType, Component* source, float);

    float hitTimer_ = 0;  // seconds since the last turret
};

// When the hero is hit, he throws out a small burger that attacks enemies.
class MiniBurgersPerk final : public PlayerPerk {
public:
    float burgerCooldown = 6;   // seconds
    float spawnJumpHeight = 2;  // metres
    float spawnDistance = 2;
    int maxBurgerAmount = 2;                     // no new burger comes while there are more than this
    const Template* miniBurgerPrefab = nullptr;  // with a MiniBurgerAI

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType hitType, Component*, float);
    void Throw(Vec3 landing) const;

    float hitTimer_ = 0;  // seconds since the last burger
};

}  // namespace game
