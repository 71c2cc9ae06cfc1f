#include "engine/render/effects/sprite_renderer.h"
#include "game/enemies/body/area_drawings.h"
#include "support/world_test.h"

namespace game {
namespace {

class LandingStripTest : public WorldTest {};

TEST_F(LandingStripTest, GrowsToWhereHeWillLandAndStaysThereWhileHeLeaps) {
    SceneObject& leaper = Create("leaper");
    SceneObject& object = leaper.AddChild("strip");
    SpriteRenderer& sprite = object.AddComponent<SpriteRenderer>();
    SpriteAreaVisualisation& strip = object.AddComponent<SpriteAreaVisualisation>();
    world.Tick();
    EXPECT_FALSE(sprite.Enabled());
    strip.SetEnabled(true);
    strip.Show(kZero, {0, 0, 6}, 1);
    Pass(0.5f);
    EXPECT_LT(sprite.WorldBounds().max.z, 6);
    Pass(0.6f);
    leaper.SetPosition({0, 0, 6});
    const Bounds area = sprite.WorldBounds();
    EXPECT_NEAR(area.min.z, 0, 0.01f);
    EXPECT_NEAR(area.max.z, 6.5f, 0.01f) << "half its width beyond";
    strip.Fade(0.2f);
    Pass(0.3f);
    EXPECT_EQ(sprite.color.a, 0);
}

}  // namespace
}  // namespace game
