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
namespace {

struct Wish {
    const char* folder = std::getenv("STRIP_PICTURES");
    int width = 540, height = 960;

    Wish() {
        if (const char* size = std::getenv("STRIP_SIZE")) std::sscanf(size, "%dx%d", &width, &height);
    }
};
const Wish& Wished() {
    static const Wish wish;
    return wish;
}

}  // namespace

PictureStrip::PictureStrip() {
    if (Wished().folder) engine::Input::SetScreen({Wished().width, Wished().height});
}

void PictureStrip::Take(const std::string& name) {
    if (!Wished().folder) return;
    static const engine::Window window({.width = Wished().width, .height = Wished().height});
    std::filesystem::create_directories(Wished().folder);
    engine::World& world = engine::World::Current();
    world.SetDrawPart(1);
    world.System<engine::RenderSystem>().Draw();
    char number[16];
    std::snprintf(number, sizeof number, "%03d_", ++number_);
    window.ReadPicture().Save(std::string(Wished().folder) + "/" + number + name + ".png");
}

}  // namespace game
