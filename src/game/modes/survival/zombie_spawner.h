#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/modes/survival/survival_config.h"

namespace game {

class EnemyFSM;
class ZombieFSM;

// Zombies come out here.
class ZombieSpawnPoint final : public Component {};

// Lets the waves of a survival level come, one zombie after the other.
class ZombieSpawner final : public SingletonMono<ZombieSpawner> {
public:
    static constexpr int kMostAlive = 20;

    Event<ZombieFSM*> EventEnemyAdded;  // null for an enemy who is no zombie
    Event<> WaveCompleted;              // the next one waits for StartNextWave
    Event<> WavesEnded;                 // it was the last

    int WaveIndex = 0;  // of the wave that runs, or comes next

    void InitSpawnPoints();
    void StartWaves(const std::vector<WaveConfig>& configs, float spawnDelay);
    void StartNextWave();
    void SetPaused(bool isPaused) { isPaused_ = isPaused; }
    void OnEnemyDeath(const EnemyFSM& enemy);  // for each enemy of the level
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
    std::vector<const ZombieWithNumber*> zombiesToSpawn_;  // in this wave, one entry for each
    std::vector<Ref<EnemyFSM>> zombiesInWave_;             // alive
    float spawnTimer_ = 0;                                 // seconds
    float spawnDelay_ = 0.3f;
    bool isPaused_ = false;
    bool waveRuns_ = false;
};

}  // namespace game
