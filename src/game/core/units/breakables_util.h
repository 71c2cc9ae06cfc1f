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

// Breaks many things at once, and sees to the pieces.
class BreakablesUtil {
public:
    // Everything breakable in a ball that gives way to the cause, pushed away from its middle.
    static void AoeBreak(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                         float impulseMultiplier);
    // The same, but the caller says what happens to each; `away` points from the middle to the thing.
    static void ForEachAround(Vec3 epicenter, float radius, LayerMask layerMask, BreakSource breakSource,
                              const std::function<void(Breakable&, Vec3 away)>& action);
    // Everything breakable on a ray, which goes on through what it breaks.
    static void RayBreak(Vec3 origin, Vec3 direction, float maxDistance, LayerMask layerMask,
                         BreakSource breakSource, float impulseMultiplier);

    // --- pieces
    // Puts the broken version where the intact one stands, and takes that away; either may be none.
    static void ShowBroken(SceneObject* brokenParent, SceneObject* clear, Quat turn = kNoRotation);
    static BrokenParts CollectParts(SceneObject& brokenParent);
    // Throws them up and apart, each a little differently.
    static void PushParts(const BrokenParts& parts, Vec3 position, Vec3 impulse, float power);
    static Vec3 CalculatePartImpulseDirection(Vec3 mainBreakPosition, Vec3 mainImpulse, Vec3 partPosition);
    static void DisablePartsCharacterCollision(const BrokenParts& parts);
    // After a second they lie in nobody's way; after `sinkDelay` seconds they go.
    static void CleanUpLater(BrokenParts parts, float sinkDelay, bool letCharactersThrough = true);
    // They sink through the floor and are gone three seconds later.
    static void SchedulePartsUndergroundDestroy(const BrokenParts& parts);
};

}  // namespace game
