#include <benchmark/benchmark.h>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/character/character.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/modules/patrol.h"
#include "templates/enemies/enemy_kinds.h"

using namespace game;

namespace {

// A long level in which a hundred guards walk their rounds, each with a cone of vision.
struct GuardedLevel {
    static constexpr int kGuards = 100;

    GuardedLevel() {
        KeyValueStore::Shared().Close();
        Input::SetScreen({540, 960});
        Random::Seed(1);
        RunOptions options;
        options.level = "cold_start_2";
        StartGame(world, options);
        world.Tick(200);
        for (int i = 0; i < kGuards; ++i) AddGuard();
        Gameplay::going = true;
        world.Tick(180);
    }

    // Adds a guard who walks between two points, both far from the hero, with nothing in the way.
    void AddGuard() {
        for (;;) {
            const auto from = AnyPlace(), to = AnyPlace();
            const Vec3 hero = Character::instance->Object().Position();
            if (!from || !to || !Navigation::Current().IsStraightWay(*from, *to)) continue;
            if (glm::distance(*from, hero) < 9 || glm::distance(*to, hero) < 9 ||
                glm::distance(*from, *to) < 3)
                continue;
            SceneObject& guard = world.Instantiate(FindEnemyKind("enemy_johnny")->prefab, nullptr, {*from});
            guard.GetComponent<PatrolModFSM>()->points = {*from, *to};
            EnemyFSM* const added[] = {guard.GetComponent<EnemyFSM>()};
            EnemyCollection::AddEnemies(added);
            return;
        }
    }
    static std::optional<Vec3> AnyPlace() {
        return Navigation::Current().SamplePosition(
            {Random::Range(1.0f, 15.0f), 0, Random::Range(1.0f, 45.0f)}, 0.5f);
    }
    World world;
};

// Aim: less than 2.2 ms on one core.
void TickHundredGuards(benchmark::State& state) {
    GuardedLevel level;
    for (auto _ : state) level.world.Tick();
    state.counters["living"] = EnemyCollection::instance->GetEnemiesLeft();
}
BENCHMARK(TickHundredGuards)->Unit(benchmark::kMicrosecond);

}  // namespace
