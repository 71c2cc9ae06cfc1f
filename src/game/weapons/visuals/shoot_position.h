#pragma once
#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

class CharacterAnimations;
class IWeaponAttackVisualiser;

// Where a shot begins. The height is always the same, so that shots fly level over the ground.
class ShootPositionGiver {
public:
    enum class ShootPosition {
        AlongAimLine = 0,  // as far out as the muzzle, but on the line to the target
        FromSkinHole = 1,  // the muzzle as it was when the hero had aimed
        FromWeaponCenter = 2,
        FromCharacterCenter = 3,
    };
    static constexpr float kProjectileGlobalY = 1;

    ShootPosition shootPositionType = ShootPosition::AlongAimLine;

    void Init(const CharacterAnimations& animations, const IWeaponAttackVisualiser& attackVisualiser);
    void OnAimed();
    Vec3 GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const;

private:
    Vec3 StartPosition(Vec3 weaponPosition, Vec3 direction) const;

    const IWeaponAttackVisualiser* attackVisualiser_ = nullptr;
    Ref<const CharacterAnimations> animations_;
    Vec3 lastFirearmPos_{0};
};

}  // namespace game
