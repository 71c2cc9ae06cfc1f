#pragma once
#include "game/enemies/brain/targeting.h"

namespace game {

// Takes the nearest target of the whole level, also behind walls.
class ZombieTargeting : public Targeting {
public:
    bool hasSpecificTarget = false;

    float GetDistance() const override { return 0; }
    virtual ITarget* GetNearestTarget() const;
    void SetNearestTarget();  // finds none unless Gameplay::going
    void TickTargetFind();

    void OnFrame() override;

protected:
    virtual bool IsStillThere(const ITarget& target) const { return IsRegistered(target); }

private:
    SearchPace pace_;
};

// A component beside ZombieInfectionTargeting that chooses the zombie's victim.
class IVictimChoice {
public:
    virtual ITarget* GetTarget() const = 0;  // null: the zombie takes the nearest target

protected:
    ~IVictimChoice() = default;
};

// Takes the victim that an IVictimChoice names; without one, the nearest target.
class ZombieInfectionTargeting final : public ZombieTargeting {
public:
    ITarget* GetNearestTarget() const override;

protected:
    // The chosen victim counts as there even if it isn't registered in the UnitsManager.
    bool IsStillThere(const ITarget& target) const override;

private:
    ITarget* ChosenVictim() const;
};

}  // namespace game
