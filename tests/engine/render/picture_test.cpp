#include <cstdlib>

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
    window.ReadPicture().Save("room.png");
    const auto& s = world.System<RenderSystem>().LastPicture();
    printf("calls %d triangles %d parts %d\n", s.drawCalls, s.triangles, s.parts);
}

}  // namespace
