#include <benchmark/benchmark.h>

#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/routines.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/game_state_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/projectiles/bullets.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "templates/character/hero.h"
#include "templates/level/flow/managers.h"
#include "templates/projectiles/enemy_projectiles.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game {
namespace {

constexpr int kUnits = 50, kProjectiles = 200;

class Target final : public EnemyFSM {
    void OnStarted() override {}
    void Cycle(float) override {}
};

Vec3 AnyPlace(float height) { return {Random::Range(-30.0f, 30.0f), height, Random::Range(-30.0f, 30.0f)}; }

std::vector<EnemyFSM*> AddUnits(Scene& scene) {
    std::vector<EnemyFSM*> units;
    for (int i = 0; i < kUnits; ++i) {
        SceneObject& object = scene.Create("unit");
        object.SetLayer(layers::kLivingBodies);
        object.SetPosition(AnyPlace(0));
        object.AddComponent<CapsuleCollider>();
        object.AddComponent<Damageable>([](Damageable& body) { body.health = 1e9f; });
        units.push_back(&object.AddComponent<Target>());
    }
    EnemyCollection::AddEnemies(units);
    return units;
}

// Half of the projectiles are the hero's and chase units, the others are bullets of the enemies. Each one
// that hits is replaced.
void ProjectilesInFlight(benchmark::State& state) {
    KeyValueStore::Shared().Close();
    World world;
    world.Persistent().Create("saved state").AddComponent<GameStateManager>();
    world.Persistent().Create("game").AddComponent<CoroutineHost>();
    Scene& scene = world.ActiveScene();
    AddManagers(scene);
    BuildHero(scene.Create("hero"));
    const std::vector<EnemyFSM*> units = AddUnits(scene);
    world.Tick(3);
    Gameplay::going = true;

    std::vector<Ref<Projectile>> flying(kProjectiles);
    const auto refill = [&] {
        for (size_t i = 0; i < flying.size(); ++i) {
            if (flying[i] && flying[i]->Enabled()) continue;
            if (i % 2) {
                auto& bullet =
                    *Instantiate(kEnemyBullet, nullptr, {AnyPlace(1)}).GetComponent<BulletProjectile>();
                bullet.Launch(nullptr, {Random::Range(-1.0f, 1.0f), 0, Random::Range(-1.0f, 1.0f)}, 0, 8,
                              UnitRole::Player);
                flying[i] = &bullet;
            } else {
                auto& knife = *Instantiate(kHeroBullet).GetComponent<PlayerProjectile>();
                knife.SetTargetRoleMask(UnitRole::Enemy);
                knife.LaunchToTarget(AnyPlace(1), units[static_cast<size_t>(Random::Range(0, kUnits))], 10);
                flying[i] = &knife;
            }
        }
    };
    for (auto _ : state) {
        state.PauseTiming();
        refill();
        state.ResumeTiming();
        world.Tick();
    }
}
BENCHMARK(ProjectilesInFlight)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
