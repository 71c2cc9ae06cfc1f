#pragma once

namespace game {

// A drone that comes with a weapon, as the weapon knows it.
class IWeaponDrone {
public:
    virtual void SetDroneAttackRange(float range) = 0;  // units

protected:
    ~IWeaponDrone() = default;
};

}  // namespace game
