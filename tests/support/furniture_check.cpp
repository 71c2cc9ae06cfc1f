#include "support/furniture_check.h"

#include <set>

#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/level_content/devices/patrol_logic.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/level_content/props/props_script.h"

namespace game {
namespace {
constexpr float kTouch = 0.12f;  // metres that furniture may overlap

bool Overlap(const Bounds& a, const Bounds& b) {
    const Vec3 size = glm::min(a.max, b.max) - glm::max(a.min, b.min);
    return size.x > kTouch && size.z > kTouch;
}

bool MeetsWall(const LevelLayout& layout, const Bounds& bounds) {
    for (int z = static_cast<int>(bounds.min.z + kTouch); z <= static_cast<int>(bounds.max.z - kTouch); ++z)
        for (int x = static_cast<int>(bounds.min.x + kTouch); x <= static_cast<int>(bounds.max.x - kTouch);
             ++x)
            if (!layout.Walkable(x, z)) return true;
    return false;
}

// Whether a moving block leaves room at both ends of its way for somebody whom it pushes along.
bool HasRoomAtItsEnds(const LevelLayout& layout, const PlacedThing& placed, const SceneObject& rail) {
    constexpr float kRoom = 0.9f;  // metres
    const Bounds body =
        rail.GetComponentInChildren<PatrolLogic>()->GetComponent<BoxCollider>()->WorldBounds();
    const std::vector<Vec3> ends = placed.settings.Points("way");
    const Vec3 reach = body.Size() / 2.0f + glm::abs(Normalized(ends[1] - ends[0])) * kRoom;
    return std::ranges::none_of(ends,
                                [&](Vec3 end) { return MeetsWall(layout, {end - reach, end + reach}); });
}

// A coin inside a shelf is hardly seen. Things with a body, such as wagons, don't count, as they drive on.
bool LiesFree(const CollectableItem* coin) {
    constexpr float kHeight = 0.35f, kInside = 0.1f;  // metres
    const Vec3 middle = coin->Object().Position() + kUp * kHeight;
    const LayerMask solids = Navigation::Current().GetSettings().solids;
    return std::ranges::all_of(Physics::Current().OverlapSphere(middle, kInside, solids),
                               [](const Collider* solid) { return solid->Body(); });
}

// What stands next to the piece on this side, or null.
const SceneObject* Beside(const SceneObject& piece, Vec3 side, float reach) {
    constexpr float kKnee = 0.3f;  // metres
    const Bounds bounds = piece.GetComponent<BoxCollider>()->WorldBounds();
    const Vec3 edge = SetY(bounds.Center(), kKnee) + side * bounds.Size() / 2.0f;
    RayHit hit;
    const bool isNear =
        Physics::Current().Raycast(edge, side, hit, reach, Navigation::Current().GetSettings().solids);
    return isNear ? &hit.collider->Object() : nullptr;
}

// Whether a chair looks away from its table, or stands behind the screen of its desk.
bool IsChairTurnedRound(const SceneObject& chair) {
    constexpr float kReach = 0.4f;  // metres
    const Vec3 ahead = chair.Forward(), aside = chair.Right();
    for (const Vec3& side : {ahead, aside, -aside, -ahead}) {
        const SceneObject* table = Beside(chair, side, kReach);
        if (!table || (table->Name() != "desk" && table->Name() != "table")) continue;
        return side != ahead || (table->Name() == "desk" && glm::dot(table->Forward(), ahead) < 0);
    }
    return false;
}

bool IsFrontBlocked(const SceneObject& piece) {
    constexpr float kRoom = 0.6f;  // metres that somebody who uses the piece needs before it
    static const std::set<std::string> kWithFront = {"sofa",  "cooler",  "copier", "lockers",
                                                     "shelf", "machine", "washer"};
    return kWithFront.contains(piece.Name()) && Beside(piece, piece.Forward(), kRoom);
}

// Whether the hero only just fits through beside this piece. A gap that looks like a way must let him pass
// with ease.
bool LeavesANarrowGap(const Bounds& bounds) {
    constexpr float kHero = 0.6f, kEase = 0.85f, kKnee = 0.3f;  // metres
    const LayerMask solids = Navigation::Current().GetSettings().solids;
    const Vec3 middle = SetY(bounds.Center(), kKnee), half = bounds.Size() / 2.0f;
    const auto isFree = [&](Vec3 from, Vec3 way) {
        return !Physics::Current().Raycast(from, way, glm::length(way), solids);
    };
    for (const Vec3& side : {kRight, -kRight, kForward, -kForward}) {
        RayHit beyond;
        const bool isNear = Physics::Current().Raycast(middle + side * half, side, beyond, kEase, solids);
        if (!isNear || beyond.distance < kHero) continue;
        const Vec3 gap = middle + side * (half + beyond.distance / 2);
        const Vec3 along = Vec3(side.z, 0, side.x) * (half + kEase);
        if (isFree(gap, along) && isFree(gap, -along)) return true;
    }
    return false;
}
}  // namespace

std::vector<std::string> FurnitureFaults(const LevelLayout& layout, const std::vector<Bounds>& freeStrips) {
    std::vector<std::string> faults;
    std::vector<std::pair<const PlacedThing*, Bounds>> boxes;
    const std::vector<SceneObject*> roots = World::Current().ActiveScene().Roots();
    auto next = roots.begin();
    for (const PlacedThing& placed : layout.things) {
        const auto expect = [&](bool fulfilled, const std::string& what) {
            if (!fulfilled) faults.push_back(placed.settings.Place() + what);
        };
        // The root objects stand in the order of the level's things, but some things create more than one,
        // and people have names of their own.
        const auto root = std::find_if(
            next, roots.end(), [&](const SceneObject* object) { return object->Name() == placed.thing; });
        if (root == roots.end()) continue;
        next = root + 1;
        if (placed.thing == "moving_block")
            expect(HasRoomAtItsEnds(layout, placed, **root),
                   ".way: expected ends with room between it and the wall");
        expect(std::ranges::all_of((*root)->GetComponentsInChildren<CollectableItem>(), LiesFree),
               ": expected coins beside the furniture, not in it");
        const auto* box = (*root)->GetComponent<BoxCollider>();
        if (!box || box->IsTrigger()) continue;
        const Bounds bounds = box->WorldBounds();
        expect(!MeetsWall(layout, bounds), ": expected room for it: there is a wall");
        expect(std::ranges::none_of(freeStrips, [&](const Bounds& strip) { return Overlap(strip, bounds); }),
               ": expected another place: it stands before a lift");
        for (const auto& [other, taken] : boxes)
            expect(!Overlap(taken, bounds), ": expected room for it: there is " + other->settings.Place());
        boxes.emplace_back(&placed, bounds);
        expect(placed.thing != "chair" || !IsChairTurnedRound(**root),
               ".turn: expected a chair that looks at its table, and at the screen of its desk");
        expect(!IsFrontBlocked(**root), ".turn: expected room before its front");
        const auto* prop = (*root)->GetComponent<PropsScript>();
        const bool breaksByTouch = prop && !prop->movable;
        expect(breaksByTouch || !LeavesANarrowGap(bounds),
               ": expected a wider gap beside it, or none: one must squeeze through");
    }
    return faults;
}

}  // namespace game
