#pragma once
#include "game/enemies/brain/targeting.h"

namespace game {

// Knows where everybody is and wants the nearest.
class ZombieTargeting : public Targeting {
public:
    bool hasSpecificTarget = false;

    float GetDistance() const override { return 0; }
    virtual ITarget* GetNearestTarget() const;
    void SetNearestTarget();  // nobody before play has begun
    void TickTargetFind();

    void OnFrame() override;

protected:
    virtual bool IsStillThere(const ITarget& target) const { return IsRegistered(target); }

private:
    SearchPace pace_;
};

// Names a zombie's victim; sits beside his targeting.
class IVictimChoice {
public:
    virtual ITarget* GetTarget() const = 0;  // null: he looks for himself

protected:
    ~IVictimChoice() = default;
};

// Goes for the group of hostages that it was told to, then for the nearest.
class ZombieInfectionTargeting final : public ZombieTargeting {
public:
    ITarget* GetNearestTarget() const override;

protected:
    // Those he was told to go to need not be known to anybody else.
    bool IsStillThere(const ITarget& target) const override;

private:
    ITarget* ChosenVictim() const;
};

}  // namespace game
