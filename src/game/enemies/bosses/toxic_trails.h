#pragma once
#include <memory>

#include "game/enemies/body/unit_trail.h"

namespace game {

class Buff;
class SprayAttackModFSM;

// A spot on the floor that gives something to whoever steps into it.
class IModifierZone {
public:
    virtual void SetAppliedModifier(std::shared_ptr<Buff> modifier) = 0;

protected:
    ~IModifierZone() = default;
};

// Poison behind a boss: the same that he sprays.
class BossToxicTrail final : public UnitTrail {
public:
    const Template* toxicSpotPrefab = nullptr;  // with an IModifierZone
    Ref<SprayAttackModFSM> toxicShootMod;

protected:
    void Spawn(Vec3 position, Vec3 direction) override;
};

// Poison below a bullet.
class BulletToxicTrail final : public UnitTrail {
public:
    const Template* toxicSpotPrefab = nullptr;  // with an IModifierZone
    std::shared_ptr<Buff> bulletBuff;

    void OnEnabled() override { isSpawning = true; }

protected:
    void Spawn(Vec3 position, Vec3 direction) override;
};

}  // namespace game
