#pragma once
#include <memory>

#include "game/core/units/hit.h"
#include "game/player/inventory/player_perk.h"

namespace game {

class Buff;
class EnemyBuffHost;
class EnemyFSM;

// When the hero is hit, embers fly from him in all directions.
class EmberRevengePerk final : public PlayerPerk {
public:
    float revengeCooldown = 4;                   // seconds
    int emberAmount = 8;                         // the first and the last ember fly in the same direction
    float projectileSpeed = 10;                  // metres a second
    const Template* projectilePrefab = nullptr;  // with a BulletProjectile

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnDamage(HitType hitType, Component* source, float damage);
    void GenerateProjectile(Vec3 position, Vec3 direction);

    float hitTimer_ = 0;  // seconds since the last revenge
};

// Gives a buff, such as slowness, to the enemy who hit the hero.
class BuffAttackerPerk : public PlayerPerk {
public:
    std::shared_ptr<const Buff> buff;

    void OnCreated() override;

protected:
    virtual void Punish(EnemyFSM& enemy, EnemyBuffHost& host);

private:
    void OnPlayerDamage(HitType, Component* hitSource, float);
};

class FreezePerk final : public BuffAttackerPerk {
public:
    float freezeChance = 0.35f;

protected:
    void Punish(EnemyFSM& enemy, EnemyBuffHost& host) override;
};

class SlowPerk final : public BuffAttackerPerk {};

}  // namespace game
