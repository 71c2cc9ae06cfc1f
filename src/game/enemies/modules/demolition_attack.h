#pragma once
#include "game/enemies/modules/grenades_attack.h"

namespace game {

class IHittable;

struct DemolitionAttackModData : TimedConeAttackModData {
    float Damage = 2;
    float SmallDamage = 1;   // of each small bomb
    float GrenadeSpeed = 3;  // metres a second
    void Read(const TuningRow& row) override;
};

// The enemy throws bombs, and scatters small ones whenever the hero or his drone hits him.
class DemolitionAttackModFSM final : public GrenadesAttackModFSM {
public:
    const Template* smallBombPrefab = nullptr;  // with a GrenadeBase
    int droppedBombCount = 3;
    float droppedBombRadius = 2;  // metres from the enemy to where the small bombs land
    float groundOffsetY = 0.4f;   // metres above the floor at which they are aimed

    std::shared_ptr<DataProvider> MakeRecord() const override {
        return std::make_shared<DemolitionAttackModData>();
    }
    void Setup(IDataProvider& data) override;
    void OnStarted() override;

protected:
    float Damage() const override { return demolition_.Damage; }
    float GrenadeSpeed() const override { return demolition_.GrenadeSpeed; }
    float BetweenShootsDelay() const override { return demolition_.betweenShotsDelay; }

private:
    void OnHit(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    Vec3 GetCirclePosition(int bomb, float turn) const;

    DemolitionAttackModData demolition_;
};

}  // namespace game
