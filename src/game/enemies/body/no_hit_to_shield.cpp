#include "game/enemies/body/no_hit_to_shield.h"

#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {

bool NoHitToShield::CanBeHit(HitType hitType, Vec3 hitDirection) const {
    if (hitType == HitType::Indirect || hitType == HitType::UnreflectableDirect) return true;
    return Angle(SetY(hitDirection, 0), SetY(Object().Forward(), 0)) > immunityAngleSpan / 2;
}

}  // namespace game
