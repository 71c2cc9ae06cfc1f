#include "game/enemies/kinds/no_hit_in_jump.h"

#include "engine/scene/scene_object.h"
#include "game/character/held_weapon.h"
#include "game/enemies/kinds/melee_johnny.h"

namespace game {

bool NoHitInJump::CanBeHit(HitType hitType, Vec3) const {
    const MeleeJohnnyFSM* enemy = GetComponent<MeleeJohnnyFSM>();
    return hitType == HitType::Indirect || HeldWeapon::attacking || !enemy || enemy->IsTargetable();
}

}  // namespace game
