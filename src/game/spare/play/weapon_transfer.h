#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class IHittable;

// Holds a weapon in another pose while the hero aims with it.
class WeaponTransferOnShoot final : public Component {
public:
    Vec3 attackingPosition{0};  // in the hand
    Vec3 attackingAngle{0};     // degrees

    void OnStarted() override;

private:
    void OnAimStart(IHittable*);
    void OnAimEnd();

    Pose initial_;
};

}  // namespace game
