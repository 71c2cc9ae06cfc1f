#pragma once
#include "game/enemies/modules/grenades_attack.h"
#include "game/enemies/tuning/tuned.h"

namespace game {

class RadiusDrawer;

struct MortarAttackModData : TimedConeAttackModData {
    float Damage = 3;
    // Metres a second, to targets at RadiusTargetingData::Radius or nearer, and at its MaxRadius or farther.
    float GrenadeSpeedMinDistance = 8;
    float GrenadeSpeedMaxDistance = 25;
    void Read(const TuningRow& row) override;
};

// Fires shells in a high arc at whoever comes near; a mark on the floor shows where each shell will land.
class MortarAttackModFSM final : public Tuned<GrenadesAttackModBase, MortarAttackModData> {
public:
    Ref<ParticleSystem> fireFx;
    const Template* landingPlacePrefab = nullptr;
    Ref<RadiusDrawer> radiusDrawer;  // on an object of its own

    void Enable() override;
    void Disable() override;
    void Throw() override;

    void OnStarted() override;
    void OnDisabled() override { ShowRadius(false); }

protected:
    float Damage() const override { return data_.Damage; }
    float GrenadeSpeed() const override;
    float BetweenShootsDelay() const override { return data_.betweenShotsDelay; }

private:
    Routine TakeRadius();
    void ShowRadius(bool show);
    void MarkLandingPlace(GrenadeBase& shell) const;

    float minRadius_ = 0, maxRadius_ = 0;  // metres
};

}  // namespace game
