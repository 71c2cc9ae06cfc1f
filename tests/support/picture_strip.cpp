#include "support/picture_strip.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/input/input.h"
#include "engine/render/picture.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/window/window.h"

namespace game {

void PictureStrip::Take(const std::string& name) {
    static const char* const folder = std::getenv("STRIP_PICTURES");
    if (!folder) return;
    static const engine::Window window = [] {
        int width = 540, height = 960;
        if (const char* size = std::getenv("STRIP_SIZE")) std::sscanf(size, "%dx%d", &width, &height);
        return engine::Window({.width = width, .height = height});
    }();
    std::filesystem::create_directories(folder);
    engine::World& world = engine::World::Current();
    world.SetDrawPart(1);
    world.System<engine::RenderSystem>().Draw();
    char number[16];
    std::snprintf(number, sizeof number, "%03d_", ++number_);
    window.ReadPicture().Save(std::string(folder) + "/" + number + name + ".png");
}

}  // namespace game
