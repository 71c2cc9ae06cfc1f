#include "game/level_content/hazards/smoke_platforms.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/hierarchy_ext.h"
#include "game/character/player_target_unit.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {
namespace {
// Square metres: the square of the radius that a platform covers.
constexpr float kPlatformReach = 2;
constexpr Vec3 kEyes = kUp;

bool Contains(const SmokeUnits& units, const ITarget* unit) {
    return std::any_of(units.begin(), units.end(), [=](const auto& known) { return known == unit; });
}

// An enemy whom a weapon has made the hero's friend has a new EnemyFSM on his object. It takes the old one's
// place in the list.
void ReplaceBrain(SmokeUnits& units, EnemyFSM& enemy) {
    const size_t gone = std::erase_if(units, [&](const InterfaceRef<ITarget>& unit) {
        const auto* known = dynamic_cast<EnemyFSM*>(unit.Get());
        return known && known != &enemy && &known->Object() == &enemy.Object();
    });
    if (gone > 0) units.push_back(&enemy);
}

// Calls `change` for each unit that came into the list (true) or left it (false).
template <typename Change>
void TellChanges(const SmokeUnits& now, const SmokeUnits& before, Change change) {
    for (const auto& unit : now)
        if (unit && !Contains(before, unit.Get())) change(*unit, true);
    for (const auto& unit : before)
        if (unit && !Contains(now, unit.Get())) change(*unit, false);
}

void AddOnce(SmokeUnits& units, const SmokeUnits& more) {
    for (const auto& unit : more)
        if (unit && !Contains(units, unit.Get())) units.push_back(unit);
}
}  // namespace

// --- one platform

void SmokePlatform::OnCreated() {
    smokeMaterial_ = particleSystem->SharedMaterial();
    EnemyCollection::EventNewEnemyAdded.Add<&SmokePlatform::OnNewEnemy>(this);
}

void SmokePlatform::OnTriggerEnter(Collider& other) {
    auto* unit = other.GetComponent<ITarget>();
    if (!unit || Contains(targets_, unit)) return;
    targets_.push_back(unit);
    unit->EventDeath().AddOnce<&SmokePlatform::OnDeath>(this);
}

void SmokePlatform::OnTriggerExit(Collider& other) {
    if (const auto* unit = other.GetComponent<ITarget>()) Leave(*unit);
}

void SmokePlatform::OnDeath(Component*, IHittable* unit, float, Vec3) {
    if (const auto* target = dynamic_cast<ITarget*>(unit)) Leave(*target);
}

void SmokePlatform::Leave(const ITarget& unit) {
    std::erase_if(targets_, [&](const auto& target) { return !target || target == &unit; });
}

void SmokePlatform::OnNewEnemy(EnemyFSM& enemy) { ReplaceBrain(targets_, enemy); }

void SmokePlatform::HideSmoke() { particleSystem->SetSharedMaterial(fadeMaterial); }
void SmokePlatform::ShowSmoke() { particleSystem->SetSharedMaterial(smokeMaterial_); }

// --- all platforms

void SmokePlatformsController::OnCreated() {
    for (SmokePlatform* platform : Find<SmokePlatform>()) smokePlatforms_.push_back(platform);
    if (smokePlatforms_.empty()) return SetEnabled(false);
    EnemyCollection::EventNewEnemyAdded.Add<&SmokePlatformsController::OnNewEnemy>(this);
}

void SmokePlatformsController::OnFrame() {
    if (Time::Tick() % framesPerUpdate != 0) return;
    SmokeUnits inSmoke, shown;
    for (const Ref<SmokePlatform>& platform : smokePlatforms_) {
        if (!platform) continue;
        if (CanPlayerSeePlatform(*platform)) {
            platform->HideSmoke();
            AddOnce(shown, platform->Targets());
        } else {
            platform->ShowSmoke();
        }
        AddOnce(inSmoke, platform->Targets());
    }
    TellChanges(inSmoke, previousInSmoke_, [](ITarget& unit, bool in) { unit.SetInSmoke(in); });
    TellChanges(shown, previousShowedInSmoke_, [](ITarget& unit, bool seen) {
        if (unit.Role() == UnitRole::Enemy) unit.ShowInSmoke(seen);
    });
    previousInSmoke_ = std::move(inSmoke);
    previousShowedInSmoke_ = std::move(shown);
}

bool SmokePlatformsController::CanPlayerSeePlatform(const SmokePlatform& platform) const {
    const PlayerTargetUnit* hero = PlayerTargetUnit::instance.Get();
    if (!hero || !hero->InSmoke()) return false;
    const Vec3 from = hero->Position() + kEyes, way = platform.Object().Position() + kEyes - from;
    const float distance = glm::length(way);
    return distance <= playerVision && !Physics::Current().Raycast(from, way, distance, masks::kWalls);
}

std::vector<ITarget*> SmokePlatformsController::GetTargetsInPosition(Vec3 position) const {
    std::vector<ITarget*> targets;
    for (const Ref<SmokePlatform>& platform : smokePlatforms_) {
        if (!platform || glm::distance(platform->Object().Position(), position) > enemyVision) continue;
        for (const auto& unit : platform->Targets())
            if (unit) targets.push_back(unit.Get());
    }
    return targets;
}

bool SmokePlatformsController::ShowsUnit(const ITarget& unit) const {
    return Contains(previousShowedInSmoke_, &unit);
}

bool SmokePlatformsController::Covers(Vec3 position) const {
    return std::any_of(smokePlatforms_.begin(), smokePlatforms_.end(),
                       [=](const Ref<SmokePlatform>& platform) {
                           const Vec3 way = platform ? platform->Object().Position() - position : Vec3(1000);
                           return glm::dot(way, way) < kPlatformReach;
                       });
}

void SmokePlatformsController::OnNewEnemy(EnemyFSM& enemy) {
    ReplaceBrain(previousInSmoke_, enemy);
    ReplaceBrain(previousShowedInSmoke_, enemy);
}

}  // namespace game
