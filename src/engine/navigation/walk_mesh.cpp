#include "engine/navigation/walk_mesh.h"

#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <algorithm>
#include <deque>
#include <limits>
#include <map>

#include "engine/core/log.h"

namespace engine {
namespace {

constexpr float kCellHeight = 0.05f;  // metres
constexpr float kStandingReach = 1;   // metres beside the mesh that count as on it; twice that up and down
constexpr float kSmallestIsland = 1;  // square metres
constexpr int kLongestSearch = 4096;  // polygons
// Recast's numbers for kinds of ground: 0 is none, 1 to 16 are our areas.
constexpr unsigned char kForbidden = 17;
constexpr unsigned char kFirstGate = 18;
constexpr size_t kGateNumbers = 45;  // numbers for the ground in doorways; with more doorways some share one

// Pointers that free Recast's objects with Recast's own functions.
template <typename T, void (*FreeIt)(T*)>
struct Freed {
    void operator()(T* object) const { FreeIt(object); }
};
template <typename T, void (*FreeIt)(T*)>
using Owned = std::unique_ptr<T, Freed<T, FreeIt>>;

void Check(bool done) {
    if (!done) throw Error("the navigation mesh could not be made: out of memory, or far too large");
}

// The whole level as columns of free space.
Owned<rcCompactHeightfield, rcFreeCompactHeightfield> FreeSpace(rcContext& context, const rcConfig& config,
                                                                const WalkSurfaces& surfaces) {
    const int count = static_cast<int>(surfaces.areas.size());
    std::vector<int> corners(surfaces.points.size());
    for (size_t i = 0; i < corners.size(); ++i) corners[i] = static_cast<int>(i);
    // Marks the ground that is not too steep; its kind is entered below.
    std::vector<unsigned char> areas(surfaces.areas.size(), RC_NULL_AREA);
    rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, Data(surfaces.points[0]),
                            static_cast<int>(surfaces.points.size()), corners.data(), count, areas.data());
    for (size_t i = 0; i < areas.size(); ++i) {
        if (surfaces.areas[i] == WalkSurfaces::kWall) areas[i] = RC_NULL_AREA;
        if (areas[i] == RC_NULL_AREA) continue;
        areas[i] = surfaces.areas[i] == WalkSurfaces::kForbidden ? kForbidden : surfaces.areas[i] + 1;
    }
    const Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    Check(rcCreateHeightfield(&context, *solid, config.width, config.height, config.bmin, config.bmax,
                              config.cs, config.ch));
    Check(rcRasterizeTriangles(&context, Data(surfaces.points[0]), areas.data(), count, *solid,
                               config.walkableClimb));
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *solid);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *solid);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *solid);
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> free(rcAllocCompactHeightfield());
    Check(rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *solid, *free));
    // Forbidden ground is removed only now. Without an area before, Recast would take it for a low obstacle
    // to step on, and make ground of it.
    std::replace(free->areas, free->areas + free->spanCount, kForbidden, RC_NULL_AREA);
    Check(rcErodeWalkableArea(&context, config.walkableRadius, *free));
    return free;
}

struct Island {
    int size = 0;  // cells
    int lowest = std::numeric_limits<int>::max();
};

// Everything that one can walk to from a span; all of it gets the island's number.
Island Explore(const rcCompactHeightfield& space, int x, int z, int span, int number,
               std::vector<int>& islandOf) {
    Island island;
    std::vector<std::array<int, 3>> open{{x, z, span}};
    islandOf[span] = number;
    while (!open.empty()) {
        const auto [ax, az, at] = open.back();
        open.pop_back();
        ++island.size;
        island.lowest = std::min<int>(island.lowest, space.spans[at].y);
        for (int side = 0; side < 4; ++side) {
            const int step = rcGetCon(space.spans[at], side);
            if (step == RC_NOT_CONNECTED) continue;
            const int bx = ax + rcGetDirOffsetX(side), bz = az + rcGetDirOffsetY(side);
            const int next = static_cast<int>(space.cells[bx + bz * space.width].index) + step;
            if (space.areas[next] == RC_NULL_AREA || islandOf[next] >= 0) continue;
            islandOf[next] = number;
            open.push_back({bx, bz, next});
        }
    }
    return island;
}

// Removes ground that nobody can get to, such as the tops of low walls and crates: small islands above the
// largest one. Ground that is too small to walk about on goes as well.
void RemoveIslands(rcCompactHeightfield& space, int climb) {
    std::vector<Island> islands;
    std::vector<int> islandOf(space.spanCount, -1);
    for (int z = 0; z < space.height; ++z) {
        for (int x = 0; x < space.width; ++x) {
            const rcCompactCell& cell = space.cells[x + z * space.width];
            for (int i = static_cast<int>(cell.index); i < static_cast<int>(cell.index + cell.count); ++i) {
                if (space.areas[i] == RC_NULL_AREA || islandOf[i] >= 0) continue;
                islands.push_back(Explore(space, x, z, i, static_cast<int>(islands.size()), islandOf));
            }
        }
    }
    if (islands.empty()) return;
    const Island ground = *std::max_element(islands.begin(), islands.end(),
                                            [](const Island& a, const Island& b) { return a.size < b.size; });
    for (int i = 0; i < space.spanCount; ++i) {
        if (islandOf[i] < 0) continue;
        const Island& island = islands[islandOf[i]];
        const float area = static_cast<float>(island.size) * space.cs * space.cs;
        if (area < kSmallestIsland ||
            (island.size < ground.size / 10 && island.lowest > ground.lowest + climb))
            space.areas[i] = RC_NULL_AREA;
    }
}

// Cuts the regions along a grid. One large region with many crates in it is a polygon with many holes, for
// which Recast takes time with the square of their number.
void CutRegions(rcCompactHeightfield& space) {
    constexpr int kPiece = 64;  // cells
    std::vector<unsigned short> pieceOf(space.spanCount);
    std::vector<std::array<int, 3>> open;
    int pieces = 0;
    for (int z = 0; z < space.height; ++z) {
        for (int x = 0; x < space.width; ++x) {
            const rcCompactCell& cell = space.cells[x + z * space.width];
            for (int i = static_cast<int>(cell.index), end = i + static_cast<int>(cell.count); i < end; ++i) {
                if (pieceOf[i] != 0 || space.spans[i].reg == 0) continue;
                if (++pieces >= RC_BORDER_REG) return;
                pieceOf[i] = static_cast<unsigned short>(pieces);
                open.assign(1, {x, z, i});
                while (!open.empty()) {
                    const auto [ax, az, at] = open.back();
                    open.pop_back();
                    for (int side = 0; side < 4; ++side) {
                        const int step = rcGetCon(space.spans[at], side);
                        if (step == RC_NOT_CONNECTED) continue;
                        const int bx = ax + rcGetDirOffsetX(side), bz = az + rcGetDirOffsetY(side);
                        const int next = static_cast<int>(space.cells[bx + bz * space.width].index) + step;
                        if (pieceOf[next] != 0 || space.spans[next].reg != space.spans[at].reg ||
                            bx / kPiece != x / kPiece || bz / kPiece != z / kPiece)
                            continue;
                        pieceOf[next] = static_cast<unsigned short>(pieces);
                        open.push_back({bx, bz, next});
                    }
                }
            }
        }
    }
    for (int i = 0; i < space.spanCount; ++i) space.spans[i].reg = pieceOf[i];
    space.maxRegions = static_cast<unsigned short>(pieces);
}

bool IsSame(const Navigation::Settings& a, const Navigation::Settings& b) {
    const auto all = [](const Navigation::Settings& each) {
        return std::tie(each.solids, each.radius, each.height, each.climb, each.slope, each.cellSize);
    };
    return all(a) == all(b);
}

bool Contains(const WalkGate& gate, Vec3 point) {
    for (int i = 0; i < 4; ++i) {
        const Vec3 side = gate.corners[(i + 1) % 4] - gate.corners[i], to = point - gate.corners[i];
        if (side.x * to.z - side.z * to.x < 0) return false;
    }
    return point.y >= gate.bottom && point.y <= gate.top;
}

// Cuts out the ground of the gates. Where some of them overlap, like panes side by side, that part is one of
// its own: it is closed as long as any of them is.
void MarkGates(const rcConfig& config, const std::vector<WalkGate>& gates, rcCompactHeightfield& space) {
    std::map<std::vector<size_t>, size_t> known;  // the number of each part, by the gates it belongs to
    std::vector<std::vector<size_t>> gatesOf(gates.empty() ? 0 : static_cast<size_t>(space.spanCount));
    const auto cell = [&](float place, float from, int count) {
        return std::clamp(static_cast<int>((place - from) / config.cs), 0, count - 1);
    };
    for (size_t gate = 0; gate < gates.size(); ++gate) {
        Vec3 low = gates[gate].corners[0], high = low;
        for (const Vec3& corner : gates[gate].corners)
            low = glm::min(low, corner), high = glm::max(high, corner);
        const int lastX = cell(high.x, config.bmin[0], space.width);
        const int lastZ = cell(high.z, config.bmin[2], space.height);
        for (int z = cell(low.z, config.bmin[2], space.height); z <= lastZ; ++z) {
            for (int x = cell(low.x, config.bmin[0], space.width); x <= lastX; ++x) {
                const rcCompactCell& column = space.cells[x + z * space.width];
                for (unsigned i = column.index; i < column.index + column.count; ++i) {
                    const Vec3 place{config.bmin[0] + (static_cast<float>(x) + 0.5f) * config.cs,
                                     config.bmin[1] + static_cast<float>(space.spans[i].y) * config.ch,
                                     config.bmin[2] + (static_cast<float>(z) + 0.5f) * config.cs};
                    if (space.areas[i] != RC_NULL_AREA && Contains(gates[gate], place))
                        gatesOf[i].push_back(gate);
                }
            }
        }
    }
    for (size_t i = 0; i < gatesOf.size(); ++i) {
        if (gatesOf[i].empty()) continue;
        const size_t part = known.try_emplace(gatesOf[i], known.size()).first->second;
        space.areas[i] = static_cast<unsigned char>(kFirstGate + part % kGateNumbers);
    }
}

}  // namespace

WalkMesh::WalkMesh(const Navigation::Settings& settings, const WalkSurfaces& surfaces,
                   const std::vector<WalkGate>& gates)
    : areas_(gates.size()) {
    const Ground& ground = RememberedGround(settings, surfaces, gates);
    if (ground.mesh.empty()) return;
    // Detour writes into this copy of the mesh, and frees it.
    auto* const data = static_cast<unsigned char*>(dtAlloc(ground.mesh.size(), DT_ALLOC_PERM));
    Check(data);
    std::ranges::copy(ground.mesh, data);
    mesh_.reset(dtAllocNavMesh());
    Check(dtStatusSucceed(mesh_->init(data, static_cast<int>(ground.mesh.size()), DT_TILE_FREE_DATA)));
    query_.reset(dtAllocNavMeshQuery());
    Check(dtStatusSucceed(query_->init(mesh_.get(), kLongestSearch)));
    gateParts_ = ground.gateParts;
    const dtPolyRef first = mesh_->getPolyRefBase(mesh_->getTileAt(0, 0, 0));
    for (GatePart& part : gateParts_) part.polygon |= first;
}

const WalkMesh::Ground& WalkMesh::RememberedGround(const Navigation::Settings& settings,
                                                   const WalkSurfaces& surfaces,
                                                   const std::vector<WalkGate>& gates) {
    struct Known {
        Navigation::Settings settings;
        WalkSurfaces surfaces;
        std::vector<WalkGate> gates;
        Ground ground;
    };
    constexpr size_t kRemembered = 8;
    static std::deque<Known> all;  // the last used first
    auto known = std::ranges::find_if(all, [&](const Known& each) {
        return IsSame(each.settings, settings) && each.gates == gates && each.surfaces == surfaces;
    });
    if (known == all.end()) {
        all.push_front({settings, surfaces, gates, MakeGround(settings, surfaces, gates)});
        if (all.size() > kRemembered) all.pop_back();
    } else {
        std::rotate(all.begin(), known, known + 1);
    }
    return all.front().ground;
}

WalkMesh::Ground WalkMesh::MakeGround(const Navigation::Settings& settings, const WalkSurfaces& surfaces,
                                      const std::vector<WalkGate>& gates) {
    Ground ground;
    if (surfaces.areas.empty()) return ground;
    rcConfig config{};
    config.cs = settings.cellSize;
    config.ch = kCellHeight;
    config.walkableSlopeAngle = settings.slope;
    config.walkableHeight = static_cast<int>(std::ceil(settings.height / config.ch));
    config.walkableClimb = static_cast<int>(settings.climb / config.ch);
    config.walkableRadius = static_cast<int>(std::ceil(settings.radius / config.cs));
    config.maxEdgeLen = static_cast<int>(12 / config.cs);
    config.maxSimplificationError = 1.3f;
    config.mergeRegionArea = static_cast<int>(9 / (config.cs * config.cs));
    config.maxVertsPerPoly = DT_VERTS_PER_POLYGON;
    rcCalcBounds(Data(surfaces.points[0]), static_cast<int>(surfaces.points.size()), config.bmin,
                 config.bmax);
    // Floors lie on whole cells, which Recast counts as the cell above. So the grid begins half a cell lower,
    // and the finished mesh is lowered by half a cell: that makes their heights exact.
    config.bmin[1] = (std::floor(config.bmin[1] / config.ch) - 0.5f) * config.ch;
    config.bmax[1] += settings.height;
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);

    rcContext context(false);
    const auto space = FreeSpace(context, config, surfaces);
    RemoveIslands(*space, config.walkableClimb);
    MarkGates(config, gates, *space);
    Check(rcBuildDistanceField(&context, *space));
    Check(rcBuildRegions(&context, *space, 0, 0, config.mergeRegionArea));
    CutRegions(*space);
    const Owned<rcContourSet, rcFreeContourSet> outlines(rcAllocContourSet());
    Check(rcBuildContours(&context, *space, config.maxSimplificationError, config.maxEdgeLen, *outlines));
    const Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    Check(rcBuildPolyMesh(&context, *outlines, config.maxVertsPerPoly, *polygons));
    if (polygons->npolys == 0) return ground;

    for (int i = 0; i < polygons->npolys; ++i) {
        unsigned char& area = polygons->areas[i];
        if (area >= kFirstGate) {
            Vec3 middle(0);
            int corners = 0;
            for (; corners < polygons->nvp; ++corners) {
                const unsigned short corner = polygons->polys[i * polygons->nvp * 2 + corners];
                if (corner == RC_MESH_NULL_IDX) break;
                for (int axis = 0; axis < 3; ++axis)
                    middle[axis] += static_cast<float>(polygons->verts[corner * 3 + axis]) *
                                        (axis == 1 ? config.ch : config.cs) +
                                    config.bmin[axis];
            }
            middle /= static_cast<float>(corners);
            GatePart& part = ground.gateParts.emplace_back(static_cast<dtPolyRef>(i));
            for (size_t gate = 0; gate < gates.size(); ++gate)
                if (Contains(gates[gate], middle)) part.gates.push_back(gate);
            area = 0;
        } else {
            --area;
        }
        polygons->flags[i] = static_cast<unsigned short>(1u << area);
    }

    dtNavMeshCreateParams made{};
    made.verts = polygons->verts;
    made.vertCount = polygons->nverts;
    made.polys = polygons->polys;
    made.polyAreas = polygons->areas;
    made.polyFlags = polygons->flags;
    made.polyCount = polygons->npolys;
    made.nvp = polygons->nvp;
    made.walkableHeight = settings.height;
    made.walkableRadius = settings.radius;
    made.walkableClimb = settings.climb;
    std::copy_n(config.bmin, 3, made.bmin);
    std::copy_n(config.bmax, 3, made.bmax);
    made.bmin[1] -= config.ch / 2;
    made.cs = config.cs;
    made.ch = config.ch;
    made.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    Check(dtCreateNavMeshData(&made, &data, &size));
    ground.mesh.assign(data, data + size);
    dtFree(data);
    return ground;
}

void WalkMesh::SetArea(size_t gate, int area) {
    areas_[gate] = area;
    for (const GatePart& part : gateParts_) {
        if (std::ranges::find(part.gates, gate) == part.gates.end()) continue;
        int strictest = 0;
        for (const size_t each : part.gates)
            if (strictest >= 0)
                strictest = areas_[each] < 0 ? areas_[each] : std::max(strictest, areas_[each]);
        mesh_->setPolyArea(part.polygon, static_cast<unsigned char>(std::max(strictest, 0)));
        mesh_->setPolyFlags(part.polygon, static_cast<unsigned short>(strictest < 0 ? 0 : 1u << strictest));
    }
}

dtPolyRef WalkMesh::FindNearest(Vec3 point, float maxDistance, const dtQueryFilter& filter,
                                Vec3& found) const {
    if (!mesh_) return 0;
    dtPolyRef polygon = 0;
    const Vec3 reach(maxDistance);
    query_->findNearestPoly(Data(point), Data(reach), &filter, &polygon, &found.x);
    return polygon && glm::distance(point, found) <= maxDistance ? polygon : 0;
}

dtPolyRef WalkMesh::FindGround(Vec3 point, const dtQueryFilter& filter, Vec3& found) const {
    if (!mesh_) return 0;
    dtPolyRef polygon = 0;
    const Vec3 reach(kStandingReach, kStandingReach * 2, kStandingReach);
    query_->findNearestPoly(Data(point), Data(reach), &filter, &polygon, &found.x);
    return polygon;
}

PathStatus WalkMesh::FindPath(dtPolyRef first, dtPolyRef last, Vec3 start, Vec3& end,
                              const dtQueryFilter& filter, dtPolyRef (&polygons)[kLongestPath],
                              int& count) const {
    count = 0;
    query_->findPath(first, last, Data(start), Data(end), &filter, polygons, &count, kLongestPath);
    if (count == 0) return PathStatus::None;
    if (polygons[count - 1] == last) return PathStatus::Complete;
    query_->closestPointOnPoly(polygons[count - 1], Data(end), &end.x, nullptr);
    return PathStatus::Partial;
}

}  // namespace engine
