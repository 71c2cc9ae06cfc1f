#pragma once
#include "game/core/units/targets.h"

namespace game {

// Where something that can be hit stands, and where to aim at it. A destroyed unit counts as null.
struct HittableTargeter {
    static bool TryGetTransformPosition(const IHittable* hittable, Vec3& position);  // zero for null
    static Vec3 GetTransformPosition(const IHittable* hittable);  // raises an error for null
    // The object to aim at, and the offset from it: the chest of an enemy, or anything else itself. Null for
    // null.
    static SceneObject* GetTransformAndShift(const IHittable* hittable, Vec3& shift);
    static Vec3 GetShootPosition(const IHittable* hittable);
};

}  // namespace game
