#include "engine/canvas/icons.h"

#include <map>

#include "engine/canvas/drawing.h"
#include "engine/canvas/engine_icons.h"
#include "engine/canvas/icon_atlas.h"
#include "engine/core/error.h"

namespace engine {
namespace {

struct Icon {
    std::function<void(Drawing&)> draw;
    int pixels = 128;
    std::shared_ptr<Sprite> sprite;  // none until it is asked for
};

void Draw(Icon& icon) {
    if (!icon.sprite) icon.sprite = IconAtlas::Shared().Reserve(icon.pixels, icon.pixels);
    Drawing drawing(icon.pixels);
    icon.draw(drawing);
    IconAtlas::Write(*icon.sprite, drawing.Finish());
}

std::map<std::string, Icon, std::less<>>& All() {
    static auto* icons = [] {
        auto* made = new std::map<std::string, Icon, std::less<>>;
        for (auto& [name, draw] : EngineIcons()) (*made)[name].draw = draw;
        return made;
    }();
    return *icons;
}

}  // namespace

std::shared_ptr<Sprite> Icons::Get(std::string_view name) {
    const auto icon = All().find(name);
    if (icon == All().end()) throw Error("there is no icon '" + std::string(name) + "'");
    if (!icon->second.sprite) Draw(icon->second);
    return icon->second.sprite;
}

bool Icons::Has(std::string_view name) { return All().contains(name); }

void Icons::Register(std::string name, std::function<void(Drawing&)> draw, int pixels) {
    Icon& icon = All()[std::move(name)];
    icon.draw = std::move(draw);
    if (icon.sprite) {
        Draw(icon);  // images that show it already see the new one
    } else {
        icon.pixels = pixels;
    }
}

std::vector<std::string> Icons::Names() {
    std::vector<std::string> names;
    for (const auto& [name, icon] : All()) names.push_back(name);
    return names;
}

}  // namespace engine
