#pragma once
#include <memory>

#include "game/enemies/body/unit_trail.h"

namespace game {

class Buff;
class SprayAttackModFSM;

// A spot on the floor that gives a buff to the hero when he steps into it.
class IModifierZone {
public:
    virtual void SetAppliedModifier(std::shared_ptr<Buff> modifier) = 0;

protected:
    ~IModifierZone() = default;
};

// The trail of puddles behind a boss, with the same buff as his spray.
class BossToxicTrail final : public UnitTrail {
public:
    const Template* toxicSpotPrefab = nullptr;  // with an IModifierZone
    Ref<SprayAttackModFSM> toxicShootMod;

protected:
    void Spawn(Vec3 position, Vec3 direction) override;
};

// The trail of poison on the floor below a bullet.
class BulletToxicTrail final : public UnitTrail {
public:
    const Template* toxicSpotPrefab = nullptr;  // with an IModifierZone
    std::shared_ptr<Buff> bulletBuff;

    void OnEnabled() override { isSpawning = true; }

protected:
    void Spawn(Vec3 position, Vec3 direction) override;
};

}  // namespace game
