#include <benchmark/benchmark.h>

#include "engine/store/key_value_store.h"
#include "game/core/save/game_state.h"

using namespace game;

namespace {

const std::filesystem::path kFile = std::filesystem::temp_directory_path() / "game-benchmark.db";

// Reading only looks into memory, so the game may read saved values wherever it likes.
void ReadSavedValue(benchmark::State& run) {
    KeyValueStore::Shared().Open(kFile);
    GameState state;
    state.CharacterState.Health.SetValue(80);
    for (auto _ : run) benchmark::DoNotOptimize(state.CharacterState.Health.Value());
    KeyValueStore::Shared().Close();
    std::filesystem::remove(kFile);
}
BENCHMARK(ReadSavedValue);

// What it costs to write the saved state when a scene is loaded after a change of flow.
void FlushChangedRun(benchmark::State& run) {
    KeyValueStore::Shared().Open(kFile);
    GameState state;
    int value = 0;
    for (auto _ : run) {
        ++value;
        for (PrefsWrapperDeepSaveString& perk : state.PlayerInventoryItemsState.Perks)
            perk.SetValue("perk " + std::to_string(value));
        KeyValueStore::Shared().Flush();
    }
    KeyValueStore::Shared().Close();
    std::filesystem::remove(kFile);
}
BENCHMARK(FlushChangedRun)->Unit(benchmark::kMillisecond);

}  // namespace
