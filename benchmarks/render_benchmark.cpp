#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/window/window.h"

using namespace engine;

namespace {

constexpr int kFigures = 100, kPartsEach = 15;

// A lit room with walls of many sizes and a crowd, every figure in a colour of its own.
struct CrowdedRoom {
    explicit CrowdedRoom(bool wholeBodies) {
        Scene& scene = world.ActiveScene();
        SceneObject& sun = scene.Create("sun");
        sun.SetRotation(FromEuler({50, -30, 0}));
        sun.AddComponent<DirectionalLight>();
        SceneObject& eye = scene.Create("camera");
        eye.SetPosition({0, 18, -12});
        eye.SetRotation(FromEuler({58, 0, 0}));
        eye.AddComponent<Camera>();
        for (int i = 0; i < 300; ++i) {
            SceneObject& wall = scene.Create("wall");
            wall.SetStatic(true);
            wall.SetPosition({static_cast<float>(i % 20) - 10, -1, static_cast<float>(i / 20) - 7});
            wall.AddComponent<MeshRenderer>().Set(
                shapes::BeveledBox({1, 1 + static_cast<float>(i % 7) * 0.1f, 1}).Share(),
                std::make_shared<Material>("surface",
                                           Color::FromHsv(static_cast<float>(i) / 300, 0.4f, 0.9f)));
        }
        std::vector<std::shared_ptr<Mesh>> meshes;
        for (int part = 0; part < kPartsEach; ++part)
            meshes.push_back(shapes::Capsule(0.1f, 0.3f + static_cast<float>(part) * 0.01f).Share());
        for (int i = 0; i < kFigures; ++i) {
            SceneObject& figure = scene.Create("figure");
            figure.SetPosition(
                {static_cast<float>(i % 10) * 1.5f - 7, 0, static_cast<float>(i / 10) * 1.2f - 6});
            figures.push_back(&figure);
            const auto look =
                std::make_shared<Material>("surface", Color::FromHsv(static_cast<float>(i) / 100, 1, 1));
            BodyRenderer* body = wholeBodies ? &figure.AddComponent<BodyRenderer>() : nullptr;
            if (body) body->SetSharedMaterial(look);
            for (int part = 0; part < kPartsEach; ++part) {
                SceneObject& bone = figure.AddChild("bone");
                bone.SetLocalPosition(
                    {static_cast<float>(part % 3) * 0.2f, static_cast<float>(part) * 0.1f, 0});
                if (body) {
                    body->AddPart(meshes[part], bone);
                } else {
                    bone.AddComponent<MeshRenderer>().Set(meshes[part], look);
                }
            }
        }
    }
    void Walk() {
        for (SceneObject* figure : figures) figure->SetRotation(Yaw(static_cast<float>(Time::Tick())));
    }

    World world;
    std::vector<SceneObject*> figures;
};

// Without a graphics card this also measures the software renderer; the small window keeps its share low.
void DrawCrowd(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window({.width = 90, .height = 160});
    CrowdedRoom room(state.range(0));
    RenderSystem& renderer = room.world.System<RenderSystem>();
    renderer.Draw();  // sends all meshes to the graphics card
    for (auto _ : state) {
        room.Walk();
        room.world.Tick();
        room.world.SetDrawPart(0.5f);
        renderer.Draw();
        window.Present();
    }
    state.counters["draw calls"] = renderer.LastPicture().drawCalls;
    state.counters["parts"] = renderer.LastPicture().parts;
}
BENCHMARK(DrawCrowd)->ArgName("whole bodies")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// What a crowd costs in a tick after which nothing is drawn.
void TickCrowdUnseen(benchmark::State& state) {
    CrowdedRoom room(true);
    for (auto _ : state) room.world.Tick();
}
BENCHMARK(TickCrowdUnseen)->Unit(benchmark::kMicrosecond);

void TickFiveThousandParticles(benchmark::State& state) {
    World world;
    for (int i = 0; i < 25; ++i)
        world.ActiveScene().Create("effect").AddComponent<ParticleSystem>([](ParticleSystem& particles) {
            particles.loops = true;
            particles.rate = 400;
            particles.startLifetime = {0.5f, 1};
        });
    world.Tick(200);
    for (auto _ : state) world.Tick();
}
BENCHMARK(TickFiveThousandParticles)->Unit(benchmark::kMicrosecond);

}  // namespace
