#include <benchmark/benchmark.h>

#include "engine/canvas/drawing.h"
#include "engine/canvas/engine_icons.h"

using namespace engine;

// Each of the engine's own icons once, in the usual size.
static void DrawAllIcons(benchmark::State& state) {
    for (auto _ : state) {
        for (const auto& [name, draw] : EngineIcons()) {
            Drawing drawing(128);
            draw(drawing);
            benchmark::DoNotOptimize(drawing.Finish());
        }
    }
}
BENCHMARK(DrawAllIcons)->Unit(benchmark::kMillisecond);
