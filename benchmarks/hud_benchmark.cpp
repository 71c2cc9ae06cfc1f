#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/canvas/canvas_system.h"
#include "engine/render/render_system.h"
#include "engine/window/window.h"
#include "sample_hud.h"

using namespace engine;

namespace {

// A tick of a level, without the HUD or with all of it.
void HudTick(benchmark::State& state) {
    World world;
    SceneObject& hero = sample::BuildLevelWithHud(world.ActiveScene());
    world.Tick(2);
    if (state.range(0)) {
        sample::ShowAll(hero);
    } else {
        game::UIConnector::instance->Object().SetActive(false);
    }
    world.Tick(200);
    for (auto _ : state) world.Tick();
}
BENCHMARK(HudTick)->ArgName("shown")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void HudPicture(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    World world;
    Window window({.width = 108, .height = 192});
    GraphicsSettings::SetQualityLevel(0);
    sample::ShowAll(sample::BuildLevelWithHud(world.ActiveScene()));
    world.Tick(200);
    for (auto _ : state) world.System<RenderSystem>().Draw();
    state.counters["draw calls"] = world.System<CanvasSystem>().DrawCalls();
}
BENCHMARK(HudPicture)->Unit(benchmark::kMicrosecond);

}  // namespace
