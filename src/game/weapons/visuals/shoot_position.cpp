#include "game/weapons/visuals/shoot_position.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character_animations.h"
#include "game/weapons/visuals/visual_parts.h"

namespace game {

void ShootPositionGiver::Init(const CharacterAnimations& animations,
                              const IWeaponAttackVisualiser& attackVisualiser) {
    animations_ = &animations;
    attackVisualiser_ = &attackVisualiser;
}

void ShootPositionGiver::OnAimed() { lastFirearmPos_ = attackVisualiser_->GetShootPosition(); }

Vec3 ShootPositionGiver::GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const {
    return SetY(StartPosition(weaponPosition, direction), kProjectileGlobalY);
}

Vec3 ShootPositionGiver::StartPosition(Vec3 weaponPosition, Vec3 direction) const {
    switch (shootPositionType) {
        case ShootPosition::AlongAimLine: {
            const Vec3 toMuzzle = attackVisualiser_->GetShootPosition() - weaponPosition;
            return weaponPosition + direction * glm::length(ToXZ(toMuzzle));
        }
        case ShootPosition::FromSkinHole:
            return lastFirearmPos_;
        case ShootPosition::FromWeaponCenter:
            return attackVisualiser_->GetShootPosition();
        case ShootPosition::FromCharacterCenter:
            return animations_->Object().Position();
    }
    throw OutOfRangeError("shootPositionType");
}

}  // namespace game
