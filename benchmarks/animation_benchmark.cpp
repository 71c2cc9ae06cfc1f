#include <benchmark/benchmark.h>

#include "engine/animation/animator.h"
#include "engine/animation/clip.h"
#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"

using namespace engine;

namespace {

constexpr const char* kClips = R"({
    "idle": { "seconds": 3, "loops": true, "poses": [{ "arms": [0, 8] }, { "at": 0.5, "spine2": [3], "arms": [0, 10] }] },
    "walk": { "seconds": 0.9, "loops": true, "mirrored": true, "events": { "Step": [0, 0.5] }, "poses": [
        { "leftUpLeg": [30], "rightUpLeg": [-25], "leftArm": [-30, 8], "rightArm": [30, 8] },
        { "at": 0.25, "leftLeg": [5], "rightLeg": [60], "spine2": [4, 0, 5], "move": [0, 0.03, 0] } ]},
    "hold": { "seconds": 1, "loops": true, "poses": [{ "foreArms": [80] }] }
})";

// A crowd that walks about with something in its hands, and the matrices that drawing it takes.
void WalkingFigures(benchmark::State& state) {
    World world;
    const ClipLibrary clips(kClips, "benchmark");
    const auto graph = std::make_shared<AnimatorGraph>(clips);
    graph->AddFloat("Speed");
    graph->AddLayer("body").AddBlend("Run", "Speed", {{0, "idle"}, {1, "walk"}});
    graph->AddLayer("arms", kArmBones).AddState("Hold", "hold");

    std::vector<SceneObject*> figures, parts;
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& figure = world.ActiveScene().Create("figure");
        const Skeleton& skeleton = Skeleton::Build(figure);
        figure.AddComponent<Animator>([&](Animator& a) { a.graph = graph; }).SetFloat("Speed", 0.7f);
        figures.push_back(&figure);
        for (int bone = 0; bone < kBoneCount; ++bone) parts.push_back(&skeleton[static_cast<Bone>(bone)]);
    }
    for (auto _ : state) {
        for (SceneObject* figure : figures)
            figure->SetLocalPosition(figure->LocalPosition() + Vec3(0, 0, Time::kTick));
        world.Tick();
        for (const SceneObject* part : parts) benchmark::DoNotOptimize(part->LocalToWorld());
    }
}
BENCHMARK(WalkingFigures)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
