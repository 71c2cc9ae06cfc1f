#pragma once
#include "game/core/units/targets.h"

namespace game {

// Where something that can be hit stands, and where to aim at it. A unit that was destroyed counts as none.
struct HittableTargeter {
    static bool TryGetTransformPosition(const IHittable* hittable, Vec3& position);  // zero without one
    static Vec3 GetTransformPosition(const IHittable* hittable);                     // an error without one
    // What to aim at and how far beside it: an enemy's chest, anything else itself. Null without one.
    static SceneObject* GetTransformAndShift(const IHittable* hittable, Vec3& shift);
    static Vec3 GetShootPosition(const IHittable* hittable);
};

}  // namespace game
