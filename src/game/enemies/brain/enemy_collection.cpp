#include "game/enemies/brain/enemy_collection.h"

#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {
namespace {
constexpr float kFarthest = 1000;         // metres
constexpr Vec3 kEyeHeight = kUp * 0.25f;  // of the rays that look for walls
}  // namespace

Vec3 EnemyFSM::Position() const { return Object().Position(); }

void EnemyCollection::OnCreated() {
    for (EnemyFSM* enemy : Object().Scene()->FindAll<EnemyFSM>()) allEnemies_.push_back(enemy);
}

const std::vector<Ref<EnemyFSM>>& EnemyCollection::AllEnemies() { return instance->allEnemies_; }

void EnemyCollection::AddEnemies(std::span<EnemyFSM* const> enemies) {
    std::vector<Ref<EnemyFSM>>& all = instance->allEnemies_;
    for (EnemyFSM* enemy : enemies)
        if (std::find(all.begin(), all.end(), enemy) == all.end()) all.push_back(enemy);
    for (EnemyFSM* enemy : enemies) EventNewEnemyAdded(*enemy);
}

void EnemyCollection::RemoveEnemies(std::span<EnemyFSM* const> enemies) {
    for (EnemyFSM* enemy : enemies) std::erase(instance->allEnemies_, Ref<EnemyFSM>(enemy));
}

EnemyFSM* EnemyCollection::GetNearest(Vec3 from) const {
    EnemyFSM* nearest = nullptr;
    float best = kFarthest;
    for (const Ref<EnemyFSM>& held : allEnemies_) {
        EnemyFSM* enemy = held.Get();
        if (!enemy || !enemy->Enabled() || !enemy->IsTargetable()) continue;
        const Vec3 way = enemy->Position() - from;
        const float distance = glm::length(way);
        if (distance >= best || Physics::Current().Raycast(from + kEyeHeight, way, distance, blockedMask))
            continue;
        nearest = enemy;
        best = distance;
    }
    return nearest;
}

int EnemyCollection::GetEnemiesLeft() const {
    return static_cast<int>(std::count_if(allEnemies_.begin(), allEnemies_.end(),
                                          [](const auto& enemy) { return enemy && !enemy->Died(); }));
}

}  // namespace game
