#include <benchmark/benchmark.h>

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/animation/animator.h"
#include "engine/input/input.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "engine/window/window.h"
#include "game/level/layout/thing_catalogue.h"

using namespace game;

namespace {

// The level "room", with a hundred more people who walk about in it.
struct FullRoom {
    FullRoom() {
        KeyValueStore::Shared().Close();
        Input::SetScreen({540, 960});
        RunOptions options;
        options.level = "room";
        StartGame(world, options);
        world.Tick(30);
        const ThingBuilder& build = *ThingCatalogue::Shared().Find("stroller");
        for (int i = 0; i < 100; ++i) {
            const float x = 1.5f + static_cast<float>(i % 10) * 1.4f,
                        z = 1.5f + static_cast<float>(i / 10) * 1.4f;
            const Template stroller{"stroller", [&](SceneObject& object) {
                                        const auto way = {nlohmann::json{x, z}, nlohmann::json{z, 15 - x}};
                                        build(object, {"a stroller", {{"way", way}}});
                                    }};
            people.push_back(&world.Instantiate(stroller, nullptr, {{x, 0, z}}));
        }
        world.Tick(90);
    }
    // How many of the added people are walking.
    int Walking() const {
        return static_cast<int>(std::ranges::count_if(people, [](const SceneObject* person) {
            return person->GetComponent<Animator>()->GetBool("Walking");
        }));
    }
    World world;
    std::vector<const SceneObject*> people;
};

// Aim: less than 1 ms on one core.
void TickFullRoom(benchmark::State& state) {
    FullRoom room;
    for (auto _ : state) room.world.Tick();
    state.counters["walking"] = room.Walking();
}
BENCHMARK(TickFullRoom)->Unit(benchmark::kMicrosecond);

// Aim: less than 100 draw calls. The time includes a tick, and the software renderer if there is no graphics
// card.
void DrawFullRoom(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window({.width = 540, .height = 960});
    FullRoom room;
    RenderSystem& renderer = room.world.System<RenderSystem>();
    for (auto _ : state) {
        room.world.Tick();
        renderer.Draw();
        window.Present();
    }
    state.counters["draw calls"] = renderer.LastPicture().drawCalls;
}
BENCHMARK(DrawFullRoom)->Unit(benchmark::kMicrosecond);

}  // namespace
