#pragma once
#include <array>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_content/hostages/hostage.h"

namespace game {

// Creates the zombies into which hostages turn who were not cured in time.
class ZombiesGroupSpawner {
public:
    enum class ZombieType { Male = 0, Female = 1, Brut_Male = 2, Brut_Female = 3 };
    enum class ZombieClass { Regular = 0, Brut = 1 };
    using Sex = HostageAI::Sex;

    struct SpawnedEnemy {
        ZombieClass Class = ZombieClass::Regular;
        int Health = 1;

        template <typename Visit>
        void Fields(Visit&& field) {
            field("class", Class);
            field("health", Health);
        }
    };
    using EnemyGroup = std::vector<SpawnedEnemy>;  // has at least one member

    std::array<const Template*, 4> zombiePrefabs{};  // indexed by ZombieType
    std::vector<EnemyGroup> possibleEnemies;  // for the first group of hostages that turns, for the second...

    void ResetGroupCounter() { currentPossibleEnemies_ = 0; }
    // After the last entry, that entry is used again; in the same way, the last member of a group is
    // repeated.
    const EnemyGroup& CurrentEnemiesGroup() const {
        return AtOrLast(possibleEnemies, currentPossibleEnemies_);
    }
    EnemyFSM& CreateEnemy(const EnemyGroup& members, Vec3 position, Sex sex, size_t index) const;
    static ZombieType GetZombieTypeBySex(ZombieClass zombieClass, Sex sex);
    const Template& GetZombiePrefab(ZombieType type) const {
        return *zombiePrefabs[static_cast<size_t>(type)];
    }

    // Creates a zombie at each place. Their prefabs must have a T.
    template <typename T>
    std::vector<T*> SpawnEnemiesGroup(const std::vector<Vec3>& placePositions,
                                      const std::vector<Sex>& sexes) {
        std::vector<EnemyFSM*> made;
        std::vector<T*> zombies;
        for (size_t i = 0; i < placePositions.size(); ++i) {
            made.push_back(&CreateEnemy(CurrentEnemiesGroup(), placePositions[i], sexes[i], i));
            zombies.push_back(&dynamic_cast<T&>(*made.back()));
        }
        EnemyCollection::AddEnemies(made);
        ++currentPossibleEnemies_;
        return zombies;
    }

private:
    template <typename Item>
    static const Item& AtOrLast(const std::vector<Item>& items, size_t index) {
        return items.at(std::min(index, items.size() - 1));
    }
    size_t currentPossibleEnemies_ = 0;
};

}  // namespace game
