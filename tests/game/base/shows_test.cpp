#include <thread>

#include "engine/canvas/text.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/debug_lines.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/render_system.h"
#include "engine/window/window.h"
#include "game/base/debug_draw.h"
#include "game/base/fps_counter.h"
#include "game/base/mesh_utils.h"
#include "game/base/timer_service.h"
#include "game/core/effects/effect_players.h"
#include "support/world_test.h"

using namespace game;

namespace {
class ShowsTest : public WorldTest {
protected:
    SceneObject& hero = Create("hero");
};
}  // namespace

TEST_F(ShowsTest, RayHitsTheSameWhetherItIsDrawnOrNot) {
    SceneObject& wall = Create("wall");
    wall.SetPosition({0, 0, 4});
    wall.AddComponent<BoxCollider>().SetSize({2, 2, 2});
    for (const bool drawn : {false, true}) {
        DebugLines::SetOn(drawn);
        RayHit hit;
        EXPECT_TRUE(DDraw::Raycast(kZero, kForward, hit, 10));
        EXPECT_NEAR(hit.distance, 3, 0.01f);
        EXPECT_FALSE(DDraw::Raycast(kZero, kForward, 2));
    }
    DebugLines::SetOn(false);
}

TEST_F(ShowsTest, FloorMeshesFaceUpAndClose) {
    const auto disc = MeshUtils::GetCircleMesh(2, 24);
    EXPECT_EQ(disc->positions.size(), 24u);
    EXPECT_EQ(disc->TriangleCount(), 22);
    EXPECT_EQ(MeshUtils::GetCircleMesh(1, 2)->TriangleCount(), 0);
    const auto ring = MeshUtils::GetSimpleRing(0.5f, 1, 4);
    EXPECT_EQ(ring->positions.size(), 10u);
    EXPECT_EQ(ring->TriangleCount(), 8);
    EXPECT_LT(glm::distance(ring->positions[2], Vec3(0.5f, 0, 0)), 1e-6f);
    EXPECT_LT(glm::distance(ring->positions[8], ring->positions[0]), 1e-6f);
    for (const auto& mesh : {disc, ring}) {
        const std::vector<uint32_t>& corners = mesh->submeshes[0];
        for (size_t i = 0; i < corners.size(); i += 3) {
            const Vec3 a = mesh->positions[corners[i]], b = mesh->positions[corners[i + 1]],
                       c = mesh->positions[corners[i + 2]];
            EXPECT_GT(glm::cross(b - a, c - a).y, 0) << "clockwise from above, in a left-handed space";
        }
    }
}

TEST_F(ShowsTest, GroundEffectKeepsItsDirectionWhileItsParentTurnsAndListensOnce) {
    Create().AddComponent<TimeManager>();
    SceneObject& muzzle = hero.AddChild("muzzle");
    muzzle.SetLocalPosition({1, 1, 0});
    EffectNoInstantiateAlongGround effect;
    effect.effectInGame = &muzzle.AddComponent<ParticleSystem>();
    for (int shot = 0; shot < 3; ++shot) effect.PlayHere(hero);
    hero.SetRotation(Yaw(90));
    world.Tick();
    EXPECT_LT(glm::distance(muzzle.Forward(), kRight), 1e-4f);
    Destroy(muzzle);  // as when the hero changes his weapon; the next ticks must cause no error
    world.Tick(3);
}

TEST_F(ShowsTest, InstantiatedEffectIsGoneTwoSecondsLater) {
    const Template sparks{"sparks", [](SceneObject& object) { object.AddComponent<ParticleSystem>(); }};
    hero.SetPose({{3, 0, 0}, Yaw(90)});
    EffectWithInstantiate effect;
    effect.effectPrefab = &sparks;
    effect.doesEffectRotates = true;
    effect.PlayHere(hero);
    const Ref<SceneObject> made(world.ActiveScene().Find("sparks"));
    ASSERT_TRUE(made);
    EXPECT_EQ(made->Position(), hero.Position());
    EXPECT_LT(glm::distance(made->Forward(), kRight), 1e-4f);
    hero.SetPosition(kZero);
    Pass(1.9f);
    EXPECT_EQ(made->Position(), Vec3(3, 0, 0));
    Pass(0.2f);
    EXPECT_FALSE(made);
}

TEST_F(ShowsTest, FrameCounterCountsPicturesNotTicks) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    const Window window({.width = 64, .height = 64});
    Text& label = Create("label").AddComponent<Text>();
    hero.AddComponent<FpsCounterAlt>().text = &label;
    Pass(1);
    EXPECT_EQ(label.text, "") << "nothing was drawn";
    for (int picture = 0; picture < 6; ++picture) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        world.System<RenderSystem>().Draw();
    }
    world.Tick();
    int last = 0, many = 0;
    EXPECT_EQ(std::sscanf(label.text.c_str(), "%d(%d)", &last, &many), 2) << label.text;
    EXPECT_GT(last, 0);
    EXPECT_LE(last, 1000);
}
