#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/ref.h"
#include "engine/math/math.h"
#include "engine/physics/layers.h"

class dtObstacleAvoidanceQuery;
class dtQueryFilter;

namespace engine {

class NavigationAgent;
class NavigationObstacle;
class WalkMesh;
class World;

// Bit n stands for area n, of 16. Ground is area 0 unless a NavigationArea or a NavigationObstacle says
// otherwise.
using AreaMask = uint32_t;
inline constexpr int kAreas = 16;
inline constexpr AreaMask kAllAreas = ~AreaMask{0};
// Ground on which it hurts to be: crossed only where the way round it is much longer.
inline constexpr int kDangerArea = 1;
inline constexpr AreaMask kSafeAreas = ~(AreaMask{1} << kDangerArea);

enum class PathStatus {
    Complete,
    Partial,  // leads as near as one can get
    None
};

struct NavigationPath {
    PathStatus status = PathStatus::None;
    std::vector<Vec3> corners;  // from the start to the end
    float Length() const;
};

struct NavigationEdge {
    Vec3 point{0};
    Vec3 normal{0};  // away from the edge, onto the mesh
    float distance = 0;
};

// Where characters can walk: a mesh over the static solid colliders of the level, as they stand when its
// first tick begins. What comes and goes later, such as doors, carries a NavigationObstacle.
class Navigation {
public:
    // How the mesh is made. A character that is much wider than `radius` brushes the walls.
    struct Settings {
        LayerMask solids = MaskOf(layers::kDefault, layers::kGlass) | masks::kWalls;
        float radius = 0.35f;     // metres
        float height = 1.8f;      // metres
        float climb = 0.3f;       // highest step, metres
        float slope = 45;         // steepest ground, degrees
        float cellSize = 0.175f;  // metres; the radius should be a whole number of these
    };

    explicit Navigation(World& world);
    ~Navigation();
    Navigation(const Navigation&) = delete;
    Navigation& operator=(const Navigation&) = delete;
    static Navigation& Current();  // World::System<Navigation>()

    const Settings& GetSettings() const { return settings_; }
    // Holds for every scene from now on.
    void SetSettings(const Settings& settings);
    // Makes the mesh anew, after the static level itself has changed.
    void Rebuild();

    // The point of the mesh that is nearest to `point`, if there is one within the distance.
    std::optional<Vec3> SamplePosition(Vec3 point, float maxDistance, AreaMask areas = kAllAreas);
    NavigationPath CalculatePath(Vec3 from, Vec3 to, AreaMask areas = kAllAreas);
    // Whether one can walk straight from one point to the other; if not, where the mesh ends.
    bool IsStraightWay(Vec3 from, Vec3 to, NavigationEdge* end = nullptr, AreaMask areas = kAllAreas);
    // The nearest edge of the mesh, seen from a point on it.
    std::optional<NavigationEdge> NearestEdge(Vec3 point, float maxDistance, AreaMask areas = kAllAreas);

private:
    friend class NavigationAgent;
    friend class NavigationObstacle;

    // The mesh, built first if there is none, or if the level changed before its first tick.
    WalkMesh& Ready();
    void Build();
    dtQueryFilter Filter(AreaMask areas) const;
    void Add(NavigationAgent& agent);
    void Remove(NavigationAgent& agent);
    void Changed(NavigationObstacle& obstacle);
    void Tick();
    void SortByPlace();
    void FindNear(Vec3 place, float reach);
    Vec3 Avoid(size_t number, float delta);
    // Finds new paths: for all agents, or only for those whose path was closed or is partial.
    void PlanAgain(bool everybody);

    World& world_;
    Settings settings_;
    std::unique_ptr<WalkMesh> mesh_;
    std::vector<Ref<NavigationObstacle>> gates_;  // in the order of the mesh's gates
    int builtFrom_ = 0;                           // version of the static level
    bool settled_ = false;  // the scene has begun; what is static no longer changes the mesh

    std::vector<NavigationAgent*> agents_;
    std::vector<Vec3> places_;                    // of the agents
    std::vector<std::pair<uint64_t, int>> grid_;  // cell and number of each agent, sorted
    float widest_ = 0;                            // largest radius of an agent
    std::vector<int> near_;                       // found by FindNear, in the order of the agents
    std::unique_ptr<dtObstacleAvoidanceQuery> avoidance_;
};

}  // namespace engine
