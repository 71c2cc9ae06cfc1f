#pragma once
#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <memory>
#include <vector>

#include "engine/navigation/navigation.h"

namespace engine {

// A point in the form that Recast and Detour take.
inline const float* Data(const Vec3& v) { return &v.x; }

// What the mesh is made from.
struct WalkSurfaces {
    std::vector<Vec3> points;                     // three a triangle
    std::vector<unsigned char> areas;             // the area of each triangle, or one of these:
    static constexpr unsigned char kWall = 0xff;  // no ground, unless it is low enough to step on
    static constexpr unsigned char kForbidden = 0xfe;

    bool operator==(const WalkSurfaces&) const = default;
};

// A box whose ground can change: a door closes it.
struct WalkGate {
    Vec3 corners[4];  // of its outline seen from above; their heights don't count
    float bottom = 0, top = 0;

    bool operator==(const WalkGate&) const = default;
};

// A finished navigation mesh. Gates are cut out once, so that opening or closing one costs next to nothing
// and leaves the rest, and every path over it, as it is. The meshes of the last few levels are cached, so
// that a level that begins anew has its mesh at once.
class WalkMesh {
public:
    WalkMesh(const Navigation::Settings& settings, const WalkSurfaces& surfaces,
             const std::vector<WalkGate>& gates);

    static constexpr int kLongestPath = 256;  // polygons, and corners

    void SetArea(size_t gate, int area);  // `area` as in NavigationArea; 0 opens the gate
    dtNavMeshQuery& Query() const { return *query_; }

    // The nearest polygon and the point on it; 0 when there is none within the distance.
    dtPolyRef FindNearest(Vec3 point, float maxDistance, const dtQueryFilter& filter, Vec3& found) const;
    // As FindNearest, for the place of a character, which may be up to 2 m above or below the mesh and 1 m
    // beside it.
    dtPolyRef FindGround(Vec3 point, const dtQueryFilter& filter, Vec3& found) const;
    // The polygons from one to another. `end`, a point on the last, moves to where a partial way ends.
    PathStatus FindPath(dtPolyRef first, dtPolyRef last, Vec3 start, Vec3& end, const dtQueryFilter& filter,
                        dtPolyRef (&polygons)[kLongestPath], int& count) const;

private:
    struct Free {
        void operator()(dtNavMesh* mesh) const { dtFreeNavMesh(mesh); }
        void operator()(dtNavMeshQuery* query) const { dtFreeNavMeshQuery(query); }
    };
    // Ground that one gate can close, or any of several that overlap there.
    struct GatePart {
        dtPolyRef polygon;
        std::vector<size_t> gates;
    };
    // The part of a mesh that takes time to make, and is cached.
    struct Ground {
        std::vector<unsigned char> mesh;  // as Detour reads it; empty where nobody can walk
        std::vector<GatePart> gateParts;
    };
    static Ground MakeGround(const Navigation::Settings& settings, const WalkSurfaces& surfaces,
                             const std::vector<WalkGate>& gates);
    static const Ground& RememberedGround(const Navigation::Settings& settings, const WalkSurfaces& surfaces,
                                          const std::vector<WalkGate>& gates);

    std::unique_ptr<dtNavMesh, Free> mesh_;
    std::unique_ptr<dtNavMeshQuery, Free> query_;
    std::vector<GatePart> gateParts_;
    std::vector<int> areas_;  // of each gate
};

}  // namespace engine
