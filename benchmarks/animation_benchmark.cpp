#include <benchmark/benchmark.h>

#include "engine/animation/animator.h"
#include "engine/animation/ragdoll.h"
#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "game/core/look/figure.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/gait.h"
#include "templates/core/figures/people.h"

using namespace game;

namespace {

// A tick of a crowd that walks about with rifles, and the matrices that drawing it takes.
void WalkingFigures(benchmark::State& state) {
    World world;
    std::vector<SceneObject*> figures, parts;
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& figure = world.ActiveScene().Create("figure");
        const Figure built = BuildFigure(figure, *HostageLook(false), GuardGraph(GuardWeapon::Rifle));
        Ragdoll::Build(built.skeleton);
        figure.AddComponent<Gait>();
        figure.GetComponent<Animator>()->SetBool("Walking", true);
        figures.push_back(&figure);
        for (int bone = 0; bone < kBoneCount; ++bone)
            parts.push_back(&built.skeleton[static_cast<Bone>(bone)]);
    }
    for (auto _ : state) {
        for (SceneObject* figure : figures)
            figure->SetLocalPosition(figure->LocalPosition() + Vec3(0, 0, 3 * Time::kTick));
        world.Tick();
        for (const SceneObject* part : parts) benchmark::DoNotOptimize(part->LocalToWorld());
    }
}
BENCHMARK(WalkingFigures)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
