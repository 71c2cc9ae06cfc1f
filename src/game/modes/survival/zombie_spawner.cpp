#include "game/modes/survival/zombie_spawner.h"

#include "engine/animation/animator.h"
#include "engine/scene/world.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/random_ext.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"
#include "game/modes/opened_exit.h"

namespace game {
namespace {

// Lets the zombie climb out of the shaft. Until he is out, he neither runs nor bites.
Routine ClimbOut(EnemyFSM& zombie) {
    constexpr AnimatorName kClimbing = "Spawn";
    Animator& moves = *zombie.GetComponent<Animator>();
    moves.Play(kClimbing);
    zombie.SetEnabled(false);
    co_await Until([&] { return !moves.IsInState(kClimbing); });
    zombie.SetEnabled(true);
}

}  // namespace

void ZombieSpawner::InitSpawnPoints() {
    spawnPoints_.clear();
    for (ZombieSpawnPoint* point : Find<ZombieSpawnPoint>()) spawnPoints_.push_back(&point->Object());
}

void ZombieSpawner::StartWaves(const std::vector<WaveConfig>& configs, float spawnDelay) {
    configs_ = configs;
    spawnDelay_ = spawnTimer_ = spawnDelay;
    WaveIndex = 0;
    StartNextWave();
}

void ZombieSpawner::StartNextWave() {
    zombiesToSpawn_ = GetZombiesToSpawn();
    waveRuns_ = true;
}

std::vector<const ZombieWithNumber*> ZombieSpawner::GetZombiesToSpawn() const {
    std::vector<const ZombieWithNumber*> zombies;
    for (const ZombieWithNumber& entry : configs_.at(static_cast<size_t>(WaveIndex)).Zombies)
        for (int i = 0; i < entry.Count; ++i) zombies.push_back(&entry);
    return zombies;
}

void ZombieSpawner::OnFrame() {
    if (isPaused_) return;
    // The wave's end doesn't wait for zombies who changed sides or were removed from the level.
    std::erase_if(zombiesInWave_, [](const Ref<EnemyFSM>& zombie) { return !zombie; });
    if (zombiesToSpawn_.empty()) return EndWaveIfCleared();
    if (spawnTimer_ > 0) {
        spawnTimer_ -= Time::Delta();
    } else if (AliveInWave() < kMostAlive) {
        TrySpawn();
    }
}

void ZombieSpawner::TrySpawn() {
    spawnTimer_ = spawnDelay_;
    const Vec3 place = ReturnRandom(spawnPoints_)->Position();
    const auto chosen =
        zombiesToSpawn_.begin() + Random::Range(0, static_cast<int>(std::ssize(zombiesToSpawn_)));
    const ZombieWithNumber& entry = **chosen;
    zombiesToSpawn_.erase(chosen);
    SpawnZombie(place, entry);
}

void ZombieSpawner::SpawnZombie(Vec3 position, const ZombieWithNumber& entry) {
    SceneObject& object = Instantiate(*entry.Prefab, nullptr, {position});
    EnemyFSM& enemy = *object.GetComponent<EnemyFSM>();
    zombiesInWave_.emplace_back(&enemy);
    if (LootOnDeath* loot = object.GetComponent<LootOnDeath>())
        loot->SetLoot(entry.ExperienceDropAmount, 1,
                      SurvivalConfigsCollection::GetCurrentSurvivalConfig().ExperiencePrefab);
    enemy.GetDamageable().SetHealth(entry.Health);
    EnemyFSM* const added[] = {&enemy};
    EnemyCollection::AddEnemies(added);
    enemy.StartRoutine(ClimbOut(enemy));
    EventEnemyAdded(dynamic_cast<ZombieFSM*>(&enemy));
}

void ZombieSpawner::OnEnemyDeath(const EnemyFSM& enemy) {
    if (std::erase(zombiesInWave_, &enemy) > 0) EndWaveIfCleared();
}

void ZombieSpawner::EndWaveIfCleared() {
    if (!waveRuns_ || !zombiesInWave_.empty() || !zombiesToSpawn_.empty()) return;
    waveRuns_ = false;
    ++WaveIndex;
    if (WaveIndex < std::ssize(configs_)) {
        WaveCompleted();
    } else {
        WavesEnded();
    }
}

Routine ZombieSpawner::ShowOpenedLiftMessage() { return AnnounceOpenedExit(); }

}  // namespace game
