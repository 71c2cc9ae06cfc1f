#include "engine/navigation/navigation.h"

#include <DetourObstacleAvoidance.h>

#include "engine/navigation/navigation_agent.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/navigation/walk_mesh.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

constexpr float kFar = 10000;     // metres
constexpr float kDangerCost = 8;  // dangerous ground counts as this many times its length

// Recast knows only surfaces, so it would find ground inside a wall as it does in a room. Copies of the
// wall's top at every `step` below it leave no space to stand in there.
void FillInside(WalkSurfaces& surfaces, size_t from, float step) {
    constexpr float kLevel = 1e-3f;  // metres; the corners of a flat top differ in height by no more
    const size_t to = surfaces.points.size();
    float bottom = kFar;
    for (size_t i = from; i < to; ++i) bottom = std::min(bottom, surfaces.points[i].y);
    for (size_t i = from; i < to; i += 3) {
        const Vec3 corners[3] = {surfaces.points[i], surfaces.points[i + 1], surfaces.points[i + 2]};
        const auto [low, high] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
        if (high - low > kLevel) continue;
        for (float y = low - step; y > bottom; y -= step)
            for (const Vec3 corner : corners) surfaces.points.emplace_back(corner.x, y, corner.z);
    }
    surfaces.areas.resize(surfaces.points.size() / 3, WalkSurfaces::kWall);
}

int AreaIn(const NavigationObstacle& obstacle) { return obstacle.ActiveAndEnabled() ? obstacle.area : 0; }

bool AreNumbers(Vec3 a, Vec3 b = kZero) {
    if (IsFinite(a) && IsFinite(b)) return true;
    Log::Error("navigation was asked for a place that is not a number");
    return false;
}

}  // namespace

float NavigationPath::Length() const {
    float length = 0;
    for (size_t i = 1; i < corners.size(); ++i) length += glm::distance(corners[i - 1], corners[i]);
    return length;
}

Navigation::Navigation(World& world) : world_(world), avoidance_(new dtObstacleAvoidanceQuery) {
    avoidance_->init(8, 0);
    Physics::Current();  // created first, so that it places moving bodies before agents move
    // Builds the mesh at the latest in the first tick, while the level stands as it was loaded. Otherwise the
    // way through a pane of glass would depend on whether a path was asked for before the glass broke.
    world.At(Phase::Input, [this] {
        Ready();
        settled_ = true;
    });
    world.At(Phase::PhysicsDone, [this] { Tick(); });
    world.EventSceneCleared.Add(nullptr, [this] {
        mesh_ = nullptr;
        settled_ = false;
    });
}

Navigation::~Navigation() = default;
Navigation& Navigation::Current() { return World::Current().System<Navigation>(); }

void Navigation::SetSettings(const Settings& settings) {
    settings_ = settings;
    mesh_ = nullptr;
}

void Navigation::Rebuild() { mesh_ = nullptr; }

// --- the mesh

WalkMesh& Navigation::Ready() {
    if (!mesh_ || (!settled_ && builtFrom_ != Physics::Current().StaticVersion())) Build();
    return *mesh_;
}

void Navigation::Build() {
    WalkSurfaces surfaces;
    for (Collider* collider : Physics::Current().StaticColliders(settings_.solids)) {
        SceneObject& object = collider->Object();
        if (object.GetComponentInParents<NavigationObstacle>()) continue;
        const NavigationArea* area = object.GetComponentInParents<NavigationArea>();
        unsigned char kind = 0;
        if (MaskOf(object.Layer()) & masks::kWallsAndGlass) kind = WalkSurfaces::kWall;
        if (area)
            kind = area->area < 0 ? WalkSurfaces::kForbidden
                                  : static_cast<unsigned char>(std::min(area->area, kAreas - 1));
        const size_t first = surfaces.points.size();
        collider->AppendTriangles(surfaces.points);
        surfaces.areas.resize(surfaces.points.size() / 3, kind);
        FillInside(surfaces, first, settings_.height / 2);
    }
    std::vector<WalkGate> gates;
    gates_.clear();
    for (NavigationObstacle* obstacle : world_.FindAll<NavigationObstacle>(true)) {
        const SceneObject& object = obstacle->Object();
        const Vec3 scale = object.WorldScale(), half = obstacle->Size() / 2.0f;
        // Characters keep a distance of their radius from the obstacle.
        const Vec3 reach = half + Vec3(settings_.radius, 0, settings_.radius) / glm::max(scale, Vec3(1e-3f));
        const float sides[4][2] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
        WalkGate& gate = gates.emplace_back();
        for (int i = 0; i < 4; ++i)
            gate.corners[i] = object.ToWorld(obstacle->Center() + reach * Vec3(sides[i][0], 0, sides[i][1]));
        const float middle = object.ToWorld(obstacle->Center()).y;
        gate.bottom = middle - half.y * scale.y - settings_.climb;
        gate.top = middle + half.y * scale.y;
        gates_.push_back(obstacle);
    }
    mesh_ = std::make_unique<WalkMesh>(settings_, surfaces, gates);
    builtFrom_ = Physics::Current().StaticVersion();
    for (size_t i = 0; i < gates_.size(); ++i) mesh_->SetArea(i, AreaIn(*gates_[i]));
    PlanAgain(true);
}

void Navigation::Changed(NavigationObstacle& obstacle) {
    if (!mesh_) return;
    const auto known = std::find(gates_.begin(), gates_.end(), &obstacle);
    if (known == gates_.end()) {
        if (obstacle.ActiveAndEnabled()) mesh_ = nullptr;  // a new obstacle: the mesh has to be built anew
        return;
    }
    mesh_->SetArea(static_cast<size_t>(known - gates_.begin()), AreaIn(obstacle));
    PlanAgain(false);
}

void NavigationObstacle::OnEnabled() { Navigation::Current().Changed(*this); }
void NavigationObstacle::OnDisabled() { Navigation::Current().Changed(*this); }

dtQueryFilter Navigation::Filter(AreaMask areas) const {
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(areas));
    filter.setAreaCost(kDangerArea, kDangerCost);
    return filter;
}

// --- questions

std::optional<Vec3> Navigation::SamplePosition(Vec3 point, float maxDistance, AreaMask areas) {
    if (!AreNumbers(point)) return std::nullopt;
    Vec3 found;
    if (!Ready().FindNearest(point, std::min(maxDistance, kFar), Filter(areas), found)) return std::nullopt;
    return found;
}

NavigationPath Navigation::CalculatePath(Vec3 from, Vec3 to, AreaMask areas) {
    NavigationPath path;
    if (!AreNumbers(from, to)) return path;
    const WalkMesh& mesh = Ready();
    const dtQueryFilter filter = Filter(areas);
    Vec3 start, end;
    const dtPolyRef first = mesh.FindGround(from, filter, start), last = mesh.FindGround(to, filter, end);
    if (!first || !last) return path;
    dtPolyRef polygons[WalkMesh::kLongestPath];
    int count = 0;
    path.status = mesh.FindPath(first, last, start, end, filter, polygons, count);
    if (path.status == PathStatus::None) return path;
    Vec3 corners[WalkMesh::kLongestPath];
    int found = 0;
    mesh.Query().findStraightPath(Data(start), Data(end), polygons, count, &corners[0].x, nullptr, nullptr,
                                  &found, WalkMesh::kLongestPath);
    path.corners.assign(corners, corners + found);
    return path;
}

bool Navigation::IsStraightWay(Vec3 from, Vec3 to, NavigationEdge* end, AreaMask areas) {
    if (!AreNumbers(from, to)) return false;
    const WalkMesh& mesh = Ready();
    const dtQueryFilter filter = Filter(areas);
    Vec3 start;
    const dtPolyRef first = mesh.FindGround(from, filter, start);
    if (!first) return false;
    float part = 0;
    Vec3 normal(0);
    mesh.Query().raycast(first, Data(start), Data(to), &filter, &part, &normal.x, nullptr, nullptr, 0);
    if (part > 1) return true;
    if (end) *end = {start + (to - start) * part, normal, glm::distance(start, to) * part};
    return false;
}

std::optional<NavigationEdge> Navigation::NearestEdge(Vec3 point, float maxDistance, AreaMask areas) {
    if (!AreNumbers(point)) return std::nullopt;
    const WalkMesh& mesh = Ready();
    const dtQueryFilter filter = Filter(areas);
    Vec3 start;
    const dtPolyRef polygon = mesh.FindGround(point, filter, start);
    if (!polygon) return std::nullopt;
    NavigationEdge edge;
    maxDistance = std::min(maxDistance, kFar);
    mesh.Query().findDistanceToWall(polygon, Data(start), maxDistance, &filter, &edge.distance, &edge.point.x,
                                    &edge.normal.x);
    if (edge.distance >= maxDistance) return std::nullopt;
    return edge;
}

}  // namespace engine
