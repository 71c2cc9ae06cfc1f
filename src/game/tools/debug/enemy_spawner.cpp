#include "game/tools/debug/enemy_spawner.h"

#include <algorithm>
#include <set>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/world.h"
#include "game/base/random_ext.h"
#include "game/base/timer_service.h"
#include "game/character/player_target_unit.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/brain/module_kinds.h"
#include "game/enemies/brain/targeting.h"
#include "game/tools/debug/debug_menu.h"

namespace game {

using Builder = UIDebugConstructorExtensions;

DebugEnemyCollection::DebugEnemyCollection(Enemies enemies) : enemiesAll_(std::move(enemies)) {
    std::set<DebugEnemyType> kinds;
    for (const DebugEnemy& enemy : enemiesAll_)
        if (!kinds.insert(enemy.Type).second)
            throw Error("The debug enemy '" + enemy.name + "' is there twice");
}

DebugEnemyCollection::Enemies DebugEnemyCollection::GetEnemiesByFilter(const std::string& filter) const {
    Enemies found;
    std::ranges::copy_if(enemiesAll_, std::back_inserter(found), [&](const DebugEnemy& enemy) {
        return enemy.name.find(filter) != std::string::npos;
    });
    return found;
}

// --- the page

Routine DebugEnemySpawner::BuildPage() {
    co_await NextTick();
    co_await NextTick();
    UIDebugVerticalGroup* page = UIDebugMenu::GetPageGroup(kPage);
    if (!page) co_return;
    const auto enemies = enemyCollection->GetEnemies(), bosses = enemyCollection->GetBosses();
    UIDebugGroup* row = Builder::AddHorizontalGroup(page, "ENEMIES MAIN");
    Builder::AddButtonWidget(row, "ENEMY", [this, enemies] { SpawnRandomEnemy(enemies); });
    Builder::AddButtonWidget(row, "BOSS", [this, bosses] { SpawnRandomEnemy(bosses); });
    Builder::AddButtonWidget(row, "CALM 5s", [this] { CalmEnemies(); });
    Builder::AddButtonWidget(row, "CLEAR", [this] { ClearAllEnemies(); });
    AddBlock(page, "ENEMIES", enemies);
    AddBlock(page, "BOSSES", bosses);
}

void DebugEnemySpawner::AddBlock(UIDebugVerticalGroup* page, const std::string& label,
                                 const DebugEnemyCollection::Enemies& kinds) {
    constexpr size_t kInRow = 4;
    UIDebugGroup* row = Builder::AddHorizontalGroup(page, label);
    for (size_t i = 0; i < kinds.size(); ++i) {
        if (i > 0 && i % kInRow == 0) row = Builder::AddHorizontalGroup(page);
        Builder::AddButtonWidget(row, GetEnemyName(kinds[i].name),
                                 [this, type = kinds[i].Type] { StartRoutine(SpawnEnemy(type)); });
    }
}

std::string DebugEnemySpawner::GetEnemyName(const std::string& kind) {
    std::string name = kind;
    std::ranges::replace(name, '_', '\n');
    return name;
}

// --- placing

Vec3 DebugEnemySpawner::SpawnPosition() const {
    if (followsHero) spawnCollierArea->Object().SetPosition(PlayerTargetUnit::instance->Object().Position());
    const Vec3 middle = spawnCollierArea->Object().Position();
    const Bounds bounds = spawnCollierArea->WorldBounds();
    const Vec3 half = (bounds.max - bounds.min) * 0.5f;
    return {Random::Range(middle.x - half.x, middle.x + half.x), 0,
            Random::Range(middle.z - half.z, middle.z + half.z)};
}

Routine DebugEnemySpawner::SpawnEnemy(DebugEnemyType enemyType) {
    const auto kinds = enemyCollection->GetEnemiesAndBosses();
    const auto kind = std::ranges::find(kinds, enemyType, &DebugEnemyCollection::DebugEnemy::Type);
    if (kind == kinds.end()) {
        Log::Warning("ENEMY WITH THE TYPE: " + std::to_string(static_cast<int>(enemyType)) +
                     " WAS NOT FOUND!");
        co_return;
    }
    const Ref<SceneObject> placed = &Instantiate(*kind->Prefab, nullptr, {SpawnPosition()});
    const Ref<EnemyFSM> enemy = placed->GetComponent<EnemyFSM>();
    co_await NextTick();
    if (!enemy) {
        Log::Warning("CHECK PREFAB: " + kind->name + "! NO ENEMY FSM ON IT");
        co_return;
    }
    EnemyFSM* const one = enemy.Get();
    EnemyCollection::AddEnemies({&one, 1});
    spawnedEnemies_.push_back(enemy);
}

void DebugEnemySpawner::SpawnRandomEnemy(const DebugEnemyCollection::Enemies& kinds) {
    if (!kinds.empty()) StartRoutine(SpawnEnemy(ReturnRandom(kinds).Type));
}

void DebugEnemySpawner::CalmEnemies() {
    if (AlertEnabler::instance) AlertEnabler::instance->DisableAlert();
    PlayerTargetUnit& hero = *PlayerTargetUnit::instance;
    UnitsManager::instance->RemoveUnit(hero);
    for (const Ref<EnemyFSM>& enemy : spawnedEnemies_) {
        if (!enemy || enemy->Died()) continue;
        if (AttackModFSM* attack = enemy->AttackMod()) attack->Interrupt();
        if (Targeting* targeting = enemy->GetTargeting()) targeting->ClearTarget();
        enemy->Stun(HitType::UnreflectableDirect, kZero);
        SingletonTimer::AddTimer(kCalmTime, enemy.Get(), [enemy] { enemy->Unstun(); });
    }
    SingletonTimer::AddTimer(kCalmTime, &hero, [&hero] { UnitsManager::instance->AddUnit(hero); });
}

void DebugEnemySpawner::ClearAllEnemies() {
    std::vector<EnemyFSM*> enemies;
    for (const Ref<EnemyFSM>& enemy : spawnedEnemies_)
        if (enemy) enemies.push_back(enemy.Get());
    EnemyCollection::RemoveEnemies(enemies);
    for (EnemyFSM* enemy : enemies) Destroy(enemy->Object());
    spawnedEnemies_.clear();
}

}  // namespace game
