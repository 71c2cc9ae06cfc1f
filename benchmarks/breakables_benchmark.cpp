#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"
#include "game/core/units/breakables_util.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/boot/things.h"
#include "templates/level/flow/managers.h"

using namespace game;

namespace {

constexpr int kSide = 15, kBarrelEvery = 11;  // 225 places, 21 of them barrels

// A yard full of furniture with barrels between, two metres apart.
std::string Yard() {
    const char* const things[] = {"plant", "chair", "desk", "cooler", "lamp", "copier", "shelf"};
    std::string text = R"({ "title": "Yard", "plan": [)";
    for (int row = 0; row < 2 * kSide + 2; ++row)
        text += (row ? ",\"" : "\"") + std::string(2 * kSide + 2, '.') + "\"";
    text += R"(], "things": [)";
    for (int i = 0; i < kSide * kSide; ++i)
        text += (i ? "," : "") + std::string("{\"thing\":\"") +
                (i % kBarrelEvery ? things[i % 7] : "explosive") + "\",\"at\":[" +
                std::to_string(2 + 2 * (i % kSide)) + "," + std::to_string(2 + 2 * (i / kSide)) + "]}";
    return text + "]}";
}

// Aim: no tick takes more than 11 ms, and after ten seconds no broken pieces are left.
void BlowUpYard(benchmark::State& state) {
    AddAllThings(ThingCatalogue::Shared());
    double longest = 0;
    size_t pieces = 0, left = 0;
    for (auto _ : state) {
        state.PauseTiming();
        World world;
        AddManagers(world.ActiveScene());
        BuildLevel(world.ActiveScene(), LevelLayout::Parse(Yard(), "yard"), ThingCatalogue::Shared());
        world.Tick(90);
        state.ResumeTiming();
        for (int tick = 0; tick < 90 * 10; ++tick) {
            const std::clock_t start = std::clock();  // processor time of this program alone
            if (tick == 0)
                BreakablesUtil::AoeBreak({kSide, 0, kSide}, 100, masks::kUnlessIgnored,
                                         BreakSource::FromExplosion, 3);
            world.Tick();
            longest = std::max(longest, 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
            if (tick == 20) pieces = world.FindAll<Rigidbody>().size();
        }
        left = world.FindAll<Rigidbody>().size();
    }
    state.counters["longest tick, ms"] = longest;
    state.counters["pieces"] = static_cast<double>(pieces);
    state.counters["left"] = static_cast<double>(left);
}
BENCHMARK(BlowUpYard)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
