#pragma once
#include <map>
#include <span>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/physics/physics.h"
#include "game/base/singletons.h"
#include "game/base/vector_ext.h"

namespace game {

// A point of the world, or one that moves with an object.
struct DebugAnchor {
    DebugAnchor(Vec3 point) : point(point) {}
    DebugAnchor(SceneObject& object, Vec3 point = kZero) : object(&object), point(point), moves(true) {}
    Vec3 Place() const { return object ? object->ToWorld(point) : point; }
    bool Gone() const { return moves && !object; }

    Ref<SceneObject> object;
    Vec3 point;
    bool moves = false;
};

// Casts rays, and draws them and other marks while the engine's DebugLines are on; what a ray hits never
// depends on that. Times are scaled seconds; 0 means this tick only. Marks that move with an object, and
// recorded numbers, need a DDraw in the scene.
class DDraw final : public SingletonMono<DDraw> {
public:
    static constexpr float kFar = engine::Physics::kFar;

    // How a ray is shown: cyan to the hit, faint red behind it, red when it missed.
    struct RayLook {
        Color hit = Color::Hex(0x00FFFF), miss = Color::Hex(0xFF0000), behind = Color::Hex(0xFF0000, 0.05f);
        Color point = Color::Hex(0xFF00FF);
        bool addHitPoint = false;
        float existTime = 0;

        // Draws misses, and the part of a ray behind its hit, in the opposite colour.
        static RayLook Of(Color hit) {
            const Color other = Reverse(hit);
            return {.hit = hit, .miss = other, .behind = {other.r, other.g, other.b, 0.05f}};
        }
        static RayLook Of(Color hit, Color miss) { return {.hit = hit, .miss = miss, .behind = miss}; }
    };

    static bool Raycast(Vec3 origin, Vec3 direction, RayHit& hit, float maxDistance = kFar,
                        LayerMask mask = masks::kUnlessIgnored, float existTime = 0);
    static bool Raycast(Vec3 origin, Vec3 direction, float maxDistance = kFar,
                        LayerMask mask = masks::kUnlessIgnored);
    static bool RaycastTo(Vec3 origin, Vec3 end, RayHit& hit, LayerMask mask, const RayLook& look);
    static std::vector<RayHit> RaycastAll(Vec3 origin, Vec3 direction, float maxDistance, LayerMask mask,
                                          const RayLook& look);

    static void DrawLine(DebugAnchor from, DebugAnchor to, Color color = kWhite, float existTime = 0);
    static void DrawArrow(DebugAnchor from, DebugAnchor to, Color color = Color::Hex(0xFFEB04),
                          float existTime = 0);
    static void DrawPoint(DebugAnchor at, Color color = Color::Hex(0xFF00FF), float existTime = 0);
    // A long line up, or forward, from the point, which makes it easy to find in a level.
    static void DrawPointY(Vec3 at, Color color, float existTime);
    static void DrawPointZ(Vec3 at, Color color, float existTime);
    // The arrow turns with the object that it starts at.
    static void DrawDirection(Vec3 direction, DebugAnchor from, Color color = Color::Hex(0x00FF00),
                              float existTime = 0);

    // Records a number of a component for NumberCurve, so that a developer can see how it changes: over real
    // time with `timeSinceStartup`, otherwise at even distances.
    static void ControlNumber(const Component& component, float number, int index = 0,
                              bool timeSinceStartup = false);
    static Curve NumberCurve(const Component& component, int index = 0);

    void OnLateFrame() override;

private:
    using Draw = void (*)(Vec3 from, Vec3 to, Color color, float existTime);
    struct Shape {
        Draw draw;
        DebugAnchor from, to;
        Color color;
        float timeLeft;  // seconds
    };
    static void Show(Shape shape);

    std::vector<Shape> shapes_;
    std::map<std::pair<const Component*, int>, std::vector<CurveKey>> numbers_;
};

}  // namespace game
