#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Collider;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;
class UIDebugVerticalGroup;

enum class DebugEnemyType {
    enemy = 10,
    enemy_keyholder = 20,
    enemy_sniper = 30,
    enemy_visor = 40,
    enemy_withshield = 50,
    enemy_heavyarmor = 60,
    enemy_melee = 70,
    enemy_demolition = 80,
    enemy_mortar = 90,
    enemy_zombie = 100,
    enemy_zombiebrute = 110,
    boss_shotgun = 1000,
    boss_ak = 1010,
    boss_tompson = 1020,
    boss_grenades = 1030,
    boss_toxic = 1040,
    boss_ice = 1050,
    boss_mini = 1060,
    boss_tesla = 1070,
};

// The enemies that can be placed, each kind once.
class DebugEnemyCollection {
public:
    struct DebugEnemy {
        DebugEnemyType Type;
        std::string name;  // of the kind
        const Template* Prefab;
    };
    using Enemies = std::vector<DebugEnemy>;

    // Raises an error when a kind is there twice.
    explicit DebugEnemyCollection(Enemies enemies);

    // The enemies whose names contain the text; all for an empty one.
    Enemies GetEnemiesByFilter(const std::string& filter) const;
    Enemies GetEnemiesAndBosses() const { return GetEnemiesByFilter(""); }
    Enemies GetEnemies() const { return GetEnemiesByFilter("enemy"); }
    Enemies GetBosses() const { return GetEnemiesByFilter("boss"); }

private:
    Enemies enemiesAll_;
};

// Fills a page of the debug menu with buttons that place enemies in an area, and calm or remove them.
class DebugEnemySpawner final : public Component {
public:
    static constexpr int kPage = 7;
    static constexpr float kCalmTime = 5;  // seconds

    Ref<Collider> spawnCollierArea;
    bool followsHero = false;  // the area goes along with the hero
    const DebugEnemyCollection* enemyCollection = nullptr;

    Routine SpawnEnemy(DebugEnemyType enemyType);
    void SpawnRandomEnemy(const DebugEnemyCollection::Enemies& kinds);
    void CalmEnemies();
    void ClearAllEnemies();
    static std::string GetEnemyName(const std::string& kind);
    const std::vector<Ref<EnemyFSM>>& SpawnedEnemies() const { return spawnedEnemies_; }

    void OnStarted() override { StartRoutine(BuildPage()); }

private:
    Routine BuildPage();
    void AddBlock(UIDebugVerticalGroup* page, const std::string& label,
                  const DebugEnemyCollection::Enemies& kinds);
    Vec3 SpawnPosition() const;

    std::vector<Ref<EnemyFSM>> spawnedEnemies_;
};

}  // namespace game
