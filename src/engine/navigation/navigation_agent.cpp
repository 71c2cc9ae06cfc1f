#include "engine/navigation/navigation_agent.h"

#include <DetourObstacleAvoidance.h>
#include <DetourPathCorridor.h>

#include "engine/core/time.h"
#include "engine/navigation/walk_mesh.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

constexpr int kLongestPath = WalkMesh::kLongestPath;
constexpr int kCorners = 4;                 // corners of its path that an agent looks ahead
constexpr float kArrived = 0.01f;           // metres
constexpr float kFurthestDestination = 5;   // metres beside the mesh
constexpr float kLongestPush = 1;           // metres; an agent that was moved further finds a new path
constexpr int kNeighbours = 6;              // other agents that an agent avoids at a time
constexpr float kForesight = 1.2f;          // seconds
constexpr float kGiveWay = 1;               // m/s at which an agent moves away from one that it overlaps
constexpr float kLeeway = 0.9f;             // times others' radii; at 1, agents that touch dodge to and fro
constexpr float kEase = 18;                 // degrees a second for each degree left to turn, while it dodges
constexpr int64_t kTicksBetweenPlans = 45;  // while the destination moves
constexpr float kStep = 0.3f;  // metres; an agent that gets less far in kPatience ticks is held up
constexpr int64_t kPatience = 60;

Vec3 Flat(Vec3 v) { return {v.x, 0, v.z}; }

}  // namespace

struct NavigationAgent::Way {
    Way() { corridor.init(kLongestPath); }
    dtPathCorridor corridor;
    dtQueryFilter filter;
};

NavigationAgent::NavigationAgent() = default;
NavigationAgent::~NavigationAgent() = default;

void NavigationAgent::OnEnabled() {
    Navigation::Current().Add(*this);
    velocity_ = kZero;
    gotOn_ = Time::Tick();
    if (pending_ || HasPath()) Plan();
}

void NavigationAgent::OnDisabled() {
    Navigation::Current().Remove(*this);
    velocity_ = kZero;
}

// --- the way

bool NavigationAgent::HasPath() const { return status_ != PathStatus::None; }

bool NavigationAgent::SetDestination(Vec3 point) {
    if (!IsFinite(point)) {
        Log::Error("'" + Object().Name() + "' was sent to a place that is not a number");
        return false;
    }
    const Vec3 before = std::exchange(destination_, point);
    if (index_ < 0) {
        pending_ = true;
        return true;
    }
    // If the destination moved only a little, the end of the path is moved along.
    if (status_ == PathStatus::Complete && Time::Tick() < planned_ + kTicksBetweenPlans &&
        glm::distance(before, point) < kLongestPush) {
        if (before == point) return true;
        WalkMesh& mesh = Navigation::Current().Ready();
        way_->corridor.moveTargetPosition(Data(point), &mesh.Query(), &way_->filter);
        const float* end = way_->corridor.getTarget();
        if (std::hypot(end[0] - point.x, end[2] - point.z) < kArrived) return true;
    }
    if (Plan()) return true;
    destination_ = before;
    return false;
}

// Looks for a new path, as near to the destination as the mesh allows. Keeps the old one when there is none.
bool NavigationAgent::Plan() {
    Navigation& navigation = Navigation::Current();
    const WalkMesh& mesh = navigation.Ready();
    pending_ = false;
    planned_ = Time::Tick();
    if (!way_) way_ = std::make_unique<Way>();
    way_->filter = navigation.Filter(areas_);
    Vec3 start, end;
    const dtPolyRef first = mesh.FindGround(Object().Position(), way_->filter, start);
    if (!first) return false;
    const dtPolyRef last = mesh.FindNearest(destination_, kFurthestDestination, way_->filter, end);
    if (!last) return false;
    dtPolyRef polygons[kLongestPath];
    int count = 0;
    const PathStatus found = mesh.FindPath(first, last, start, end, way_->filter, polygons, count);
    if (found == PathStatus::None) return false;
    status_ = found;
    way_->corridor.reset(first, Data(start));
    way_->corridor.setCorridor(Data(end), polygons, count);
    placed_ = Object().Position();
    return true;
}

float NavigationAgent::RemainingDistance() const {
    if (!HasPath()) return 0;
    dtNavMeshQuery& query = Navigation::Current().Ready().Query();
    const dtPathCorridor& corridor = way_->corridor;
    Vec3 corners[kLongestPath];
    int count = 0;
    query.findStraightPath(corridor.getPos(), corridor.getTarget(), corridor.getPath(),
                           corridor.getPathCount(), &corners[0].x, nullptr, nullptr, &count, kLongestPath);
    float length = 0;
    for (int i = 1; i < count; ++i) length += glm::distance(corners[i - 1], corners[i]);
    return length;
}

void NavigationAgent::ResetPath() {
    status_ = PathStatus::None;
    pending_ = false;
    velocity_ = kZero;
}

NavigationPath NavigationAgent::CalculatePath(Vec3 point) const {
    return Navigation::Current().CalculatePath(Object().Position(), point, areas_);
}

bool NavigationAgent::Warp(Vec3 point) {
    const std::optional<Vec3> place =
        Navigation::Current().SamplePosition(point, kFurthestDestination, areas_);
    if (!place) return false;
    ResetPath();
    Object().SetPosition(*place);
    return true;
}

bool NavigationAgent::IsOnMesh() const {
    Navigation& navigation = Navigation::Current();
    const Vec3 position = Object().Position();
    Vec3 ground;
    return navigation.Ready().FindGround(position, navigation.Filter(areas_), ground) &&
           glm::distance(Flat(position), Flat(ground)) < 0.1f;
}

// --- the tick

bool NavigationAgent::TakePlace() {
    const Vec3 position = Object().Position();
    const float pushed = glm::distance(Flat(position), Flat(placed_));
    placed_ = position;
    if (pushed < 1e-4f) return true;
    if (pushed > kLongestPush) return Plan();
    WalkMesh& mesh = Navigation::Current().Ready();
    way_->corridor.movePosition(Data(position), &mesh.Query(), &way_->filter);
    return true;
}

void NavigationAgent::Steer(float delta) {
    wanted_ = kZero;
    if (!HasPath() || !TakePlace() || stopped_) return;
    Vec3 corners[kCorners];
    unsigned char flags[kCorners];
    dtPolyRef polygons[kCorners];
    dtNavMeshQuery& query = Navigation::Current().Ready().Query();
    const int count =
        way_->corridor.findCorners(&corners[0].x, flags, polygons, kCorners, &query, &way_->filter);
    if (count == 0) return;
    const float* at = way_->corridor.getPos();
    Vec3 from(at[0], at[1], at[2]);
    const Vec3 way = Flat(corners[0] - from);
    float left = 0;
    for (int i = 0; i < count; ++i) {
        left += glm::distance(Flat(from), Flat(corners[i]));
        from = corners[i];
    }
    float speed = speed_;
    if (flags[count - 1] & DT_STRAIGHTPATH_END) {
        left -= stoppingDistance_;
        if (left < kArrived) return;
        speed = std::min({speed, std::sqrt(2 * acceleration_ * left), left / delta});
    }
    wanted_ = Normalized(way) * speed;
}

void NavigationAgent::Move(Vec3 by, float delta) {
    if (by != kZero) {
        const float* at = way_->corridor.getPos();
        const Vec3 goal = Vec3(at[0], at[1], at[2]) + by;
        way_->corridor.movePosition(Data(goal), &Navigation::Current().Ready().Query(), &way_->filter);
        Object().SetPosition({at[0], at[1], at[2]});
        placed_ = Object().Position();
    }
    if (turningSpeed_ > 0 && glm::length(velocity_) > 0.1f) {
        const float yaw = ToEuler(Object().Rotation()).y;
        const float turn = DeltaAngle(yaw, Degrees(std::atan2(velocity_.x, velocity_.z)));
        const float most = turningSpeed_ * delta;
        const float eased = dodges_ ? turn * kEase * delta : turn;  // or it turns to and fro in a crowd
        if (turn != 0) Object().SetRotation(Yaw(yaw + std::clamp(eased, -most, most)));
    }
}

void NavigationAgent::WatchProgress() {
    const Vec3 place = Object().Position();
    if (wanted_ != kZero && glm::distance(passed_, place) < kStep) return;
    passed_ = place;
    gotOn_ = Time::Tick();
}

bool NavigationAgent::IsHeldUp() const { return Time::Tick() > gotOn_ + kPatience; }

// --- all agents together

void Navigation::Add(NavigationAgent& agent) {
    agent.index_ = static_cast<int>(agents_.size());
    agents_.push_back(&agent);
}

void Navigation::Remove(NavigationAgent& agent) {
    if (agent.index_ < 0) return;
    agents_[agent.index_] = agents_.back();
    agents_[agent.index_]->index_ = agent.index_;
    agents_.pop_back();
    agent.index_ = -1;
}

void Navigation::PlanAgain(bool everybody) {
    for (NavigationAgent* agent : agents_) {
        if (!agent->HasPath()) continue;
        if (!everybody && agent->status_ == PathStatus::Complete &&
            agent->way_->corridor.isValid(kLongestPath, &mesh_->Query(), &agent->way_->filter))
            continue;
        if (!agent->Plan()) agent->ResetPath();
    }
}

// All agents are sorted into the cells of a grid, so that none has to look at those far away.
namespace {
constexpr float kCell = 2;  // metres
int CellOf(float at) { return static_cast<int>(std::floor(std::clamp(at, -1e6f, 1e6f) / kCell)); }
uint64_t CellKey(int x, int z) {
    const auto part = [](int cell) {
        return static_cast<uint64_t>(static_cast<uint32_t>(cell) ^ 0x80000000u);
    };
    return part(x) << 32 | part(z);
}
}  // namespace

void Navigation::SortByPlace() {
    grid_.clear();
    widest_ = 0;
    for (size_t i = 0; i < places_.size(); ++i) {
        grid_.emplace_back(CellKey(CellOf(places_[i].x), CellOf(places_[i].z)), static_cast<int>(i));
        widest_ = std::max(widest_, agents_[i]->radius_);
    }
    std::ranges::sort(grid_);
}

void Navigation::FindNear(Vec3 place, float reach) {
    near_.clear();
    const int firstZ = CellOf(place.z - reach), lastZ = CellOf(place.z + reach);
    for (int x = CellOf(place.x - reach); x <= CellOf(place.x + reach); ++x) {
        auto found = std::ranges::lower_bound(grid_, std::pair(CellKey(x, firstZ), 0));
        for (const uint64_t last = CellKey(x, lastZ); found != grid_.end() && found->first <= last; ++found)
            near_.push_back(found->second);
    }
    std::ranges::sort(near_);
}

// Turns the agent's wanted velocity so that it passes other agents, and returns how far it must move away
// from those that it overlaps.
Vec3 Navigation::Avoid(size_t number, float delta) {
    NavigationAgent& agent = *agents_[number];
    if (agent.radius_ <= 0) return kZero;
    const Vec3 place = places_[number];
    const float sight = glm::length(agent.wanted_) * kForesight;
    Vec3 push(0);
    int count = 0;
    FindNear(place, agent.radius_ + widest_ + sight);
    for (const int i : near_) {
        const NavigationAgent& other = *agents_[i];
        const Vec3 between = Flat(places_[i] - place);
        const float touch = agent.radius_ + other.radius_, reach = touch + sight;
        const float squared = glm::dot(between, between);
        if (squared > reach * reach || &other == &agent || other.radius_ <= 0 ||
            std::abs(places_[i].y - place.y) > settings_.height)
            continue;
        const float distance = std::sqrt(squared);
        if (distance < touch)
            push -= Normalized(between) * std::min((touch - distance) / 2, kGiveWay * delta);
        if (count == kNeighbours || glm::dot(between, agent.wanted_) <= 0) continue;
        // Two agents that let each other pass would wait for ever, so one of them ignores the other and goes
        // first.
        if (number < static_cast<size_t>(i) && agent.IsHeldUp() && other.IsHeldUp()) continue;
        if (count++ == 0) avoidance_->reset();
        avoidance_->addCircle(Data(places_[i]), other.radius_ * kLeeway, Data(other.velocity_),
                              Data(other.wanted_));
    }
    agent.dodges_ = count > 0;
    if (!agent.dodges_) return push;
    dtObstacleAvoidanceParams params{};
    params.velBias = 0.5f;
    params.weightDesVel = 2;
    params.weightCurVel = 0.75f;
    params.weightSide = 0.75f;
    params.weightToi = 2.5f;
    params.horizTime = kForesight;
    params.adaptiveDivs = 5;
    params.adaptiveRings = 2;
    params.adaptiveDepth = 2;
    Vec3 turned;
    avoidance_->sampleVelocityAdaptive(Data(place), agent.radius_, glm::length(agent.wanted_),
                                       Data(agent.velocity_), Data(agent.wanted_), &turned.x, &params);
    agent.wanted_ = turned;
    return push;
}

void Navigation::Tick() {
    const float delta = Time::Delta();
    if (agents_.empty() || delta <= 0) return;
    places_.clear();
    for (NavigationAgent* agent : agents_) {
        agent->Steer(delta);
        agent->WatchProgress();
        places_.push_back(agent->Object().Position());
    }
    SortByPlace();
    for (size_t i = 0; i < agents_.size(); ++i) {
        NavigationAgent& agent = *agents_[i];
        if (!agent.HasPath() || (agent.wanted_ == kZero && agent.velocity_ == kZero)) continue;
        const Vec3 push = Avoid(i, delta);
        agent.velocity_ = MoveTowards(agent.velocity_, agent.wanted_, agent.acceleration_ * delta);
        agent.Move(agent.velocity_ * delta + push, delta);
    }
}

}  // namespace engine
