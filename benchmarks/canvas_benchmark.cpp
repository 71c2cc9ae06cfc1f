#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/canvas/canvas_system.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/window/window.h"
#include "sample_menu.h"

using namespace engine;

namespace {

// What a full menu adds to a tick.
void MenuTick(benchmark::State& state) {
    World world;
    sample::BuildMenu(world.ActiveScene());
    world.Tick(2);
    for (auto _ : state) world.Tick();
}
BENCHMARK(MenuTick)->Unit(benchmark::kMicrosecond);

// One drawn frame of the menu; the argument says how many labels change before each.
void MenuPicture(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    World world;
    Window window({.width = 108, .height = 192});
    GraphicsSettings::SetQualityLevel(0);
    sample::BuildMenu(world.ActiveScene());
    world.Tick(2);
    std::vector<Text*> texts = world.FindAll<Text>();
    int count = 0;
    world.System<RenderSystem>().Draw();  // not measured: the first frame also draws all letters and icons
    for (auto _ : state) {
        for (int i = 0; i < state.range(0); ++i) texts[i]->text = std::to_string(++count);
        world.System<RenderSystem>().Draw();
    }
    state.counters["draw calls"] = world.System<CanvasSystem>().DrawCalls();
}
BENCHMARK(MenuPicture)->Arg(0)->Arg(5)->Unit(benchmark::kMicrosecond);

}  // namespace
