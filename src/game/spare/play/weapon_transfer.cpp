#include "game/spare/play/weapon_transfer.h"

#include "engine/scene/scene_object.h"
#include "game/base/timer_service.h"
#include "game/weapons/attack/weapon_controller.h"

namespace game {

void WeaponTransferOnShoot::OnStarted() {
    constexpr float kPlacedAfter = 0.1f;  // seconds
    auto* gameplay = GetComponent<WeaponGameplayController>();
    if (!gameplay) return;  // the weapon is only for show
    SingletonTimer::AddTimer(kPlacedAfter, this, [this, gameplay] {
        initial_ = {Object().LocalPosition(), Object().LocalRotation()};
        gameplay->attacker.AimStarted.Add<&WeaponTransferOnShoot::OnAimStart>(this);
        gameplay->attacker.AimEnded.Add<&WeaponTransferOnShoot::OnAimEnd>(this);
    });
}

void WeaponTransferOnShoot::OnAimStart(IHittable*) {
    Object().SetLocalPosition(attackingPosition);
    Object().SetLocalRotation(FromEuler(attackingAngle));
}

void WeaponTransferOnShoot::OnAimEnd() {
    Object().SetLocalPosition(initial_.position);
    Object().SetLocalRotation(initial_.rotation);
}

}  // namespace game
