#include "game/enemies/brain/enemy_collection.h"

#include "engine/animation/animator.h"
#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/base/hierarchy_ext.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"

namespace game {
namespace {

constexpr float kFarthest = 1000;        // metres; GetNearest finds nobody farther away
constexpr Vec3 kRayShift = kUp * 0.25f;  // lifts the rays that look for walls

Vec3 PlaceOf(const EnemyFSM& enemy) { return enemy.Position(); }
Vec3 PlaceOf(const IHittable& unit) { return unit.HitBone().Position(); }

Component& ComponentOf(EnemyFSM& enemy) { return enemy; }
Component& ComponentOf(IHittable& unit) { return dynamic_cast<Component&>(unit); }

template <typename List, typename T>
bool Holds(const List& list, const T* item) {
    return std::ranges::any_of(list, [&](const auto& held) { return held == item; });
}
template <typename List, typename T>
void Drop(List& list, const T* item) {
    std::erase_if(list, [&](const auto& held) { return held == item; });
}

// The hero doesn't attack hostages, although enemies do. Before they are free, hostages have no role.
bool HeroMayAttack(const IHittable* unit) {
    const ITarget* target = dynamic_cast<const ITarget*>(unit);
    return !target || TargetMasks::IsInMask(target->Role(), TargetMasks::Enemies);
}

}  // namespace

void EnemyCollection::OnCreated() {
    for (EnemyFSM* enemy : Object().Scene()->FindAll<EnemyFSM>()) {
        allEnemies_.push_back(enemy);
        retainCounter_.Retain(enemy);
    }
    for (IHittable* unit : Object().Scene()->FindAll<IHittable>())
        if (ComponentOf(*unit).Enabled() && HeroMayAttack(unit)) allTargetables_.push_back(unit);
}

void EnemyCollection::OnStarted() { ShowCones(true); }

const std::vector<Ref<EnemyFSM>>& EnemyCollection::AllEnemies() { return instance->allEnemies_; }
const std::vector<InterfaceRef<IHittable>>& EnemyCollection::AllTargetables() {
    return instance->allTargetables_;
}

// --- adding and removing

void EnemyCollection::AddTargetable(IHittable& target) {
    if (!Holds(allTargetables_, &target)) allTargetables_.push_back(&target);
}

void EnemyCollection::AddEnemies(std::span<EnemyFSM* const> enemies) {
    EnemyCollection& all = *instance;
    for (EnemyFSM* enemy : enemies) {
        if (!Holds(all.allEnemies_, enemy)) all.allEnemies_.push_back(enemy);
        if (!IsRetained(*enemy)) all.retainCounter_.Retain(enemy);
    }
    for (EnemyFSM* enemy : enemies) all.AddTargetable(*enemy);
    for (EnemyFSM* enemy : enemies) EventNewEnemyAdded(*enemy);
}

void EnemyCollection::RemoveEnemies(std::span<EnemyFSM* const> enemies) {
    for (EnemyFSM* enemy : enemies) {
        Drop(instance->allEnemies_, enemy);
        Drop(instance->allTargetables_, static_cast<IHittable*>(enemy));
    }
}

void EnemyCollection::AddNonEnemy(EnemyFSM& converted) {
    instance->nonEnemies_.push_back(&converted);
    if (!IsRetained(converted)) RetainEnemy(converted);
    EventNewEnemyAdded(converted);
}

void EnemyCollection::DestroyEnemyFsm(EnemyFSM& enemy) {
    EnemyFSM* const removed[] = {&enemy};
    RemoveEnemies(removed);
    Destroy(enemy);
}

void EnemyCollection::RetainEnemy(EnemyFSM& enemy) { instance->retainCounter_.Retain(&enemy); }
bool EnemyCollection::IsRetained(const EnemyFSM& enemy) {
    return instance->retainCounter_.IsRetained(&enemy);
}

void EnemyCollection::ReleaseEnemy(EnemyFSM& enemy) {
    if (instance->retainCounter_.Release(&enemy) > 0) return;
    EnemyFSM* const removed[] = {&enemy};
    RemoveEnemies(removed);
    Drop(instance->nonEnemies_, &enemy);
    Drop(instance->almostKilled_, &enemy);
    Destroy(enemy.Object());
}

void EnemyCollection::AddLevelTarget(IHittable& target) {
    instance->levelTargets_.push_back(&target);
    instance->AddTargetable(target);
}

void EnemyCollection::RemoveLevelTarget(IHittable& target) {
    Drop(instance->levelTargets_, &target);
    Drop(instance->allTargetables_, &target);
}

// --- queries

bool EnemyCollection::WallBetween(Vec3 from, Vec3 way, float distance) const {
    return Physics::Current().Raycast(from + kRayShift, way, distance, blockedMask);
}

template <typename Accept>
EnemyFSM* EnemyCollection::FindNearest(Vec3 from, Accept accept) const {
    EnemyFSM* nearest = nullptr;
    float best = kFarthest;
    for (const Ref<EnemyFSM>& held : allEnemies_) {
        EnemyFSM* enemy = held.Get();
        if (!enemy || !enemy->Enabled() || !enemy->IsTargetable() || IsAlmostKilled(*enemy)) continue;
        const Vec3 way = enemy->Position() - from;
        const float distance = glm::length(way);
        if (distance >= best || !accept(way, distance)) continue;
        nearest = enemy;
        best = distance;
    }
    return nearest;
}

EnemyFSM* EnemyCollection::GetNearest(Vec3 from) const {
    return FindNearest(from, [&](Vec3 way, float distance) { return !WallBetween(from, way, distance); });
}

EnemyFSM* EnemyCollection::GetNearestWithoutOcclusion(Vec3 from, bool& walledIn) const {
    EnemyFSM* nearest = FindNearest(from, [](Vec3, float) { return true; });
    const Vec3 way = nearest ? nearest->Position() - from : kZero;
    walledIn = nearest && WallBetween(from, way, glm::length(way));
    return nearest;
}

IHittable* EnemyCollection::GetNearestWithLevelTargets(Vec3 from) const {
    EnemyFSM* enemy = GetNearest(from);
    IHittable* nearest = nullptr;
    float best = std::numeric_limits<float>::infinity();
    for (const InterfaceRef<IHittable>& target : levelTargets_) {
        if (!target) continue;
        const Vec3 way = target->HitBone().Position() - from;
        const float distance = glm::length(way);
        if (distance > best || WallBetween(from, way, distance)) continue;
        nearest = target.Get();
        best = distance;
    }
    return enemy && glm::length(enemy->Position() - from) < best ? enemy : nearest;
}

template <typename Unit>
void EnemyCollection::Collect(const auto& units, Vec3 source, float radius, bool withObstacles,
                              bool enabledOnly, std::vector<Unit*>& into) const {
    into.clear();
    for (const auto& held : units) {
        Unit* unit = held.Get();
        if (!unit || (enabledOnly && !ComponentOf(*unit).ActiveAndEnabled())) continue;
        const Vec3 way = PlaceOf(*unit) - source;
        const float distance = glm::length(way);
        if (distance < radius && !(withObstacles && WallBetween(source, way, distance))) into.push_back(unit);
    }
}

void EnemyCollection::GetEnemies(Vec3 source, float radius, bool withObstacles, bool enabledOnly,
                                 std::vector<EnemyFSM*>& into) const {
    Collect(allEnemies_, source, radius, withObstacles, enabledOnly, into);
}

std::vector<EnemyFSM*> EnemyCollection::GetEnemies(Vec3 source, float radius, bool withObstacles,
                                                   bool enabledOnly) const {
    std::vector<EnemyFSM*> found;
    GetEnemies(source, radius, withObstacles, enabledOnly, found);
    return found;
}

std::vector<IHittable*> EnemyCollection::GetTargetables(Vec3 source, float radius, bool withObstacles,
                                                        bool enabledOnly) const {
    std::vector<IHittable*> found;
    Collect(allTargetables_, source, radius, withObstacles, enabledOnly, found);
    return found;
}

int EnemyCollection::GetEnemiesLeft() const {
    const auto left = [](const Ref<EnemyFSM>& enemy) { return enemy && !enemy->Died(); };
    return static_cast<int>(std::ranges::count_if(allEnemies_, left) +
                            std::ranges::count_if(nonEnemies_, left));
}

// --- enemies about to die, and corpses

void EnemyCollection::AddToAlmostKilled(EnemyFSM& enemy) {
    if (!IsAlmostKilled(enemy)) almostKilled_.push_back(&enemy);
}
bool EnemyCollection::IsAlmostKilled(const EnemyFSM& enemy) const { return Holds(almostKilled_, &enemy); }
void EnemyCollection::DeleteFromAlmostKilled(const EnemyFSM* enemy) { Drop(almostKilled_, enemy); }

void EnemyCollection::AddToBodySeen(EnemyRagdoll& body) { bodySeen_.push_back(&body); }
bool EnemyCollection::IsBodySeen(const EnemyRagdoll& body) const { return Holds(bodySeen_, &body); }

template <typename Do>
void EnemyCollection::ForLivingAnimators(Do action) const {
    for (const Ref<EnemyFSM>& enemy : allEnemies_) {
        if (!enemy || enemy->Died()) continue;
        if (Animator* animator = enemy->GetComponent<Animator>()) action(*animator);
    }
}
void EnemyCollection::SetEnemiesAnimatorEnabled(bool enabled) {
    ForLivingAnimators([=](Animator& animator) { animator.SetEnabled(enabled); });
}
void EnemyCollection::SetEnemiesAnimatorSpeed(float speed) {
    ForLivingAnimators([=](Animator& animator) { animator.speed = speed; });
}

void EnemyCollection::ShowCones(bool show) {
    for (const Ref<EnemyFSM>& enemy : allEnemies_)
        if (enemy) enemy->ShowCones(show);
}

void EnemyCollection::KillAll() {
    const std::vector<Ref<EnemyFSM>> enemies = allEnemies_;
    for (const Ref<EnemyFSM>& enemy : enemies)
        if (enemy) enemy->GetHit(HitType::Indirect, this, enemy->GetDamageable().Health() + 1, kZero);
}

}  // namespace game
