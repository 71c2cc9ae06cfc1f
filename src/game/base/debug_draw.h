#pragma once
#include "engine/physics/physics.h"
#include "game/base/game.h"

namespace game {

// Rays and marks that show themselves while the engine's DebugLines are on. What a ray hits never depends on
// that. Times are scaled seconds; 0 is the next picture only.
class DDraw {
public:
    static constexpr float kFar = engine::Physics::kFar;

    // The way to the hit is cyan, what lies behind it faint red; a miss is red.
    static bool Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance = kFar,
                        LayerMask mask = masks::kUnlessIgnored, float existTime = 0);
    static bool Raycast(Vec3 origin, Vec3 direction, float maxDistance = kFar,
                        LayerMask mask = masks::kUnlessIgnored);

    static void DrawLine(Vec3 from, Vec3 to, Color color = kWhite, float existTime = 0);
    static void DrawArrow(Vec3 from, Vec3 to, Color color = Color::Hex(0xFFEB04), float existTime = 0);
    static void DrawPoint(Vec3 at, Color color = Color::Hex(0xFF00FF), float existTime = 0);
    static void DrawDirection(Vec3 direction, Vec3 from, Color color = Color::Hex(0x00FF00),
                              float existTime = 0);
};

}  // namespace game
