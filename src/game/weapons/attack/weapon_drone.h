#pragma once

namespace game {

// What a weapon needs of the drone that comes with it.
class IWeaponDrone {
public:
    virtual void SetDroneAttackRange(float range) = 0;  // metres

protected:
    ~IWeaponDrone() = default;
};

}  // namespace game
