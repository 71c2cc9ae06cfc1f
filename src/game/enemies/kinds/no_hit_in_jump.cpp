#include "game/enemies/kinds/no_hit_in_jump.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/kinds/melee_johnny.h"
#include "game/player/character/held_weapon.h"

namespace game {

bool NoHitInJump::CanBeHit(HitType hitType, Vec3) const {
    const MeleeJohnnyFSM* enemy = GetComponent<MeleeJohnnyFSM>();
    return hitType == HitType::Indirect || HeldWeapon::attacking || !enemy || enemy->IsTargetable();
}

}  // namespace game
