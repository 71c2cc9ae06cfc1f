#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/modes/survival/survival_config.h"

namespace game {

class EnemyFSM;
class ZombieFSM;

// A place where zombies appear.
class ZombieSpawnPoint final : public Component {};

// Creates the zombies of a survival level's waves, one after the other.
class ZombieSpawner final : public SingletonMono<ZombieSpawner> {
public:
    static constexpr int kMostAlive = 20;

    Event<ZombieFSM*> EventEnemyAdded;  // null for an enemy who is no zombie
    Event<> WaveCompleted;              // the next wave begins with StartNextWave()
    Event<> WavesEnded;                 // the last wave is over

    int WaveIndex = 0;  // index of the wave that runs, or comes next

    void InitSpawnPoints();
    void StartWaves(const std::vector<WaveConfig>& configs, float spawnDelay);
    void StartNextWave();
    void SetPaused(bool isPaused) { isPaused_ = isPaused; }
    void OnEnemyDeath(const EnemyFSM& enemy);  // must be called for each enemy who dies
    int AliveInWave() const { return static_cast<int>(zombiesInWave_.size()); }
    Routine ShowOpenedLiftMessage();

    void OnFrame() override;

private:
    std::vector<const ZombieWithNumber*> GetZombiesToSpawn() const;
    void TrySpawn();
    void SpawnZombie(Vec3 position, const ZombieWithNumber& entry);
    void EndWaveIfCleared();

    std::vector<Ref<SceneObject>> spawnPoints_;
    std::vector<WaveConfig> configs_;
    // The zombies still to come in this wave, one entry for each.
    std::vector<const ZombieWithNumber*> zombiesToSpawn_;
    std::vector<Ref<EnemyFSM>> zombiesInWave_;  // the wave's living zombies
    float spawnTimer_ = 0;                      // seconds
    float spawnDelay_ = 0.3f;
    bool isPaused_ = false;
    bool waveRuns_ = false;
};

}  // namespace game
