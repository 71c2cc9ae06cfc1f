#pragma once
#include <functional>
#include <vector>

#include "engine/physics/layers.h"
#include "game/core/units/breakable.h"

namespace engine {
class Rigidbody;
}

namespace game {

using BrokenParts = std::vector<Ref<Rigidbody>>;

// Breaks many things at once, and throws and removes the pieces.
class BreakablesUtil {
public:
    // Breaks everything within the radius that `breakSource` can break, and pushes it away from the
    // epicentre.
    static void AoeBreak(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                         float impulseMultiplier);
    // As above, but calls `action` for each thing instead of breaking it; `away` points from the epicentre to
    // it.
    static void ForEachAround(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                              const std::function<void(Breakable&, Vec3 away)>& action);
    // Breaks everything on a ray that `breakSource` can break; the ray goes on through it.
    static void RayBreak(Vec3 origin, Vec3 direction, float maxDistance, LayerMask layerMask,
                         BreakSource breakSource, float impulseMultiplier);

    // --- pieces
    // Shows the broken version where the intact one (`clear`) stands, and hides that; either may be null.
    static void ShowBroken(SceneObject* brokenParent, SceneObject* clear, Quat turn = kNoRotation);
    static BrokenParts CollectParts(SceneObject& brokenParent);
    // Throws the parts up and along the impulse, each a little differently.
    static void PushParts(const BrokenParts& parts, Vec3 position, Vec3 impulse, float power);
    static Vec3 CalculatePartImpulseDirection(Vec3 mainBreakPosition, Vec3 mainImpulse, Vec3 partPosition);
    static void DisablePartsCharacterCollision(const BrokenParts& parts);
    // After a second characters can walk through the parts; after `sinkDelay` seconds the parts sink.
    static void CleanUpLater(BrokenParts parts, float sinkDelay, bool letCharactersThrough = true);
    // The parts sink through the floor, and are destroyed three seconds later.
    static void SchedulePartsUndergroundDestroy(const BrokenParts& parts);
};

}  // namespace game
