#pragma once
#include "game/core/units/targets.h"

namespace game {

// Where something that can be hit stands, and where to aim at it. A destroyed unit counts as null.
struct HittableTargeter {
    static bool TryGetTransformPosition(const IHittable* hittable, Vec3& position);  // zero for null
    static Vec3 GetTransformPosition(const IHittable* hittable);  // raises an error for null
    // Returns the object to aim at: an enemy's chest, or the thing itself; null for null. Sets `shift` to the
    // way from there to the point to aim at.
    static SceneObject* GetTransformAndShift(const IHittable* hittable, Vec3& shift);
    static Vec3 GetShootPosition(const IHittable* hittable);
};

}  // namespace game
