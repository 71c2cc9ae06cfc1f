#include <cstdlib>

#include "engine/render/body_renderer.h"
#include "engine/render/effects/debug_lines.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/trail_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/render_system.h"
#include "engine/render/sample_room.h"
#include "engine/window/window.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class PictureTest : public WorldTest {
protected:
    PictureTest() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }
};

TEST_F(PictureTest, Room) {
    Window window({.width = 540, .height = 960});
    SampleRoom room(world);
    world.Tick();
    world.System<RenderSystem>().Draw();
    window.ReadPicture().Save("/tmp/render/room.png");
    const auto& s = world.System<RenderSystem>().LastPicture();
    printf("calls %d triangles %d parts %d\n", s.drawCalls, s.triangles, s.parts);
}

TEST_F(PictureTest, Effects) {
    Window window({.width = 720, .height = 960});
    SampleRoom room(world, 4);
    room.camera->SetPosition({0, 9, -8});
    room.camera->SetRotation(FromEuler({50, 0, 0}));
    const auto at = [&](Vec3 place, Vec3 turn = kZero) -> SceneObject& {
        SceneObject& object = Create("effect");
        object.SetPosition(place);
        object.SetRotation(FromEuler(turn));
        return object;
    };
    at({-2, 0.2f, -3.5f}, {-90, 0, 0}).AddComponent<ParticleSystem>([](ParticleSystem& p) {
        p.loops = true;
        p.rate = 80;
        p.look = ParticleSystem::Look::Stretched;
        p.startSpeed = {3, 5};
        p.gravity = 8;
        p.startSize = 0.07f;
        p.startColor = Gradient(Color::Hex(0xffd060), Color::Hex(0xff7020));
        p.colorOverLife = Gradient(kWhite, kWhite.WithAlpha(0));
        p.SetSharedMaterial(std::make_shared<Material>("additive"));
    });
    at({2.5f, 0.2f, -3.5f}, {-90, 0, 0}).AddComponent<ParticleSystem>([](ParticleSystem& p) {
        p.loops = true;
        p.rate = 14;
        p.startSpeed = {0.6f, 1};
        p.startSize = {0.5f, 0.8f};
        p.startRotation = {0, 360};
        p.spin = {-40, 40};
        p.startLifetime = 2;
        p.startColor = Gradient(Color::Hex(0xffffff), Color::Hex(0xcfd4dc));
        p.sizeOverLife = Curve::Linear(0, 0.4f, 1, 1.5f);
        p.colorOverLife = Gradient(kWhite.WithAlpha(0.8f), kWhite.WithAlpha(0));
        auto smoke = std::make_shared<Material>("unlit_transparent");
        smoke->SetTexture("_MainTex", PuffTexture());
        p.SetSharedMaterial(smoke);
    });
    at({0.5f, 0.5f, -4.5f}, {-90, 0, 0}).AddComponent<ParticleSystem>([](ParticleSystem& p) {
        p.look = ParticleSystem::Look::Solid;
        p.mesh = shapes::Cylinder(0.5f, 0.12f, 14, 0.03f).Share();
        p.bursts = {{0, 14}};
        p.startSpeed = {2, 4};
        p.gravity = 9;
        p.coneAngle = 50;
        p.startSize = 0.25f;
        p.spin = {200, 500};
        p.startRotation = {0, 360};
        p.startLifetime = 3;
        p.groundHeight = 0.03f;
        p.castsShadows = true;
        auto gold = std::make_shared<Material>("surface", Color::Hex(0xffc830));
        gold->SetFloat("_Gloss", 0.7f);
        p.SetSharedMaterial(gold);
    });
    at({0, 0, 0}).AddComponent<LineRenderer>([](LineRenderer& line) {
        line.points = {{-3, 0.6f, -0.5f}, {-2, 1, 0}, {-1.4f, 0.7f, -0.6f}, {-0.5f, 1.1f, 0.1f}, {0.4f, 1.1f, -2.4f}};
        line.width = 0.1f;
        line.color = Gradient(Color::Hex(0x80e0ff), Color::Hex(0x4080ff));
        line.SetSharedMaterial(std::make_shared<Material>("additive"));
    });
    SceneObject& ball = at({1, 0.5f, -1});
    ball.AddComponent<MeshRenderer>().Set(shapes::Sphere(0.15f).Share(), std::make_shared<Material>("surface", Color::Hex(0xff8030)));
    ball.AddComponent<TrailRenderer>([](TrailRenderer& trail) {
        trail.time = 0.5f;
        trail.width = 0.25f;
        trail.widthAlong = Curve::Linear(0, 1, 1, 0);
        trail.color = Gradient(Color::Hex(0xffb040), Color::Hex(0xff4020, 0));
    });
    SceneObject& words = at({0.4f, 2.3f, -2.4f}, {50, 0, 0});
    words.AddComponent<WorldText>([](WorldText& text) {
        text.text = "+25 gold";
        text.color = Color::Hex(0xffe060);
    });
    SceneObject& ring = at({0.4f, 0.02f, -2.4f}, {90, 0, 0});
    ring.AddComponent<SpriteRenderer>([](SpriteRenderer& sprite) {
        sprite.sprite = Sprite::Whole(RingTexture());
        sprite.color = Color::Hex(0x40d0ff, 0.8f);
    });
    // behind the wall
    room.guards[0]->SetPosition({-3, 0, 2.7f});
    room.guards[0]->GetComponent<BodyRenderer>()->SetSharedMaterial(std::make_shared<Material>("silhouette", Color::Hex(0xf0503c)));
    const auto dressed = [&](int guard, const char* shader) {
        room.guards[guard]->SetPosition({-0.6f + guard * 1.4f, 0, 1.2f});
        auto material = std::make_shared<Material>(shader, Color::Hex(0xf0503c));
        room.guards[guard]->GetComponent<BodyRenderer>()->SetSharedMaterial(material);
        return material;
    };
    dressed(1, "dissolve")->SetFloat("_DissolveValue", 0.45f);
    const auto fat = dressed(2, "fatness");
    fat->SetFloat("_PoofMax", 0.45f);
    fat->SetVector("_Position", Vec4(room.guards[2]->Position(), 0));
    room.guards[3]->SetPosition({1.9f, 0, -2.6f});
    auto glow = std::make_shared<Material>("glow");
    glow->SetVector("_Position", Vec4(room.guards[3]->Position(), 0));
    glow->SetFloat("_Shift", 0.5f);
    room.guards[3]->GetComponent<BodyRenderer>()->AddMaterial(glow);
    DebugLines::SetOn(true);
    for (int i = 0; i < 70; ++i) {
        const float turn = i * 0.06f;
        ball.SetPosition({2.2f + std::cos(turn) * 0.9f, 0.6f, -0.4f + std::sin(turn) * 0.9f});
        world.Tick();
    }
    DebugLines::Draw({-3, 0.1f, -3}, {3, 0.1f, -3}, Color::Hex(0xff00ff));
    world.System<RenderSystem>().Draw();
    DebugLines::SetOn(false);
    window.ReadPicture().Save("/tmp/render/effects.png");
}

}  // namespace
