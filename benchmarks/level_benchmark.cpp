#include <benchmark/benchmark.h>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/input/input.h"
#include "engine/navigation/navigation.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"

using namespace game;

namespace {

// The time from the request for a level to its first tick: file, checks, objects, flow and menus. Its
// navigation mesh is already cached. A player does not notice less than 150 ms.
void LoadLevel(benchmark::State& state, const char* level) {
    KeyValueStore::Shared().Close();
    Input::SetScreen({540, 960});
    World world;
    RunOptions options;
    options.level = level;
    StartGame(world, options);
    world.Tick(30);  // creates the managers that outlive the levels
    for (auto _ : state) {
        world.LoadScene(level);
        world.Tick(2);
        if (!Navigation::Current().SamplePosition({7, 0, 7}, 3)) state.SkipWithError("there is no floor");
    }
}
BENCHMARK_CAPTURE(LoadLevel, open, "deep_freeze_1")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LoadLevel, crowded, "night_shift_3")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LoadLevel, long, "cold_start_2")->Unit(benchmark::kMillisecond);

}  // namespace
