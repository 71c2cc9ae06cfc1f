#include "engine/canvas/icons.h"

#include <deque>
#include <map>

#include "engine/canvas/drawing.h"
#include "engine/canvas/engine_icons.h"
#include "engine/canvas/icon_atlas.h"
#include "engine/core/error.h"

namespace engine {
namespace {

struct Icon {
    std::function<void(Drawing&)> draw;
    std::map<int, std::shared_ptr<Sprite>> sprites;  // by width in pixels

    void Draw(const Sprite& sprite, int pixels) const {
        Drawing drawing(pixels);
        draw(drawing);
        IconAtlas::Write(sprite, drawing.Finish());
    }
};

std::map<std::string, Icon, std::less<>>& All() {
    static auto* icons = [] {
        auto* made = new std::map<std::string, Icon, std::less<>>;
        for (auto& [name, draw] : EngineIcons()) (*made)[name].draw = draw;
        return made;
    }();
    return *icons;
}

}  // namespace

std::shared_ptr<Sprite> Icons::Get(std::string_view name, int pixels) {
    const auto found = All().find(name);
    if (found == All().end()) throw Error("there is no icon '" + std::string(name) + "'");
    Icon& icon = found->second;
    std::shared_ptr<Sprite>& sprite = icon.sprites[pixels];
    if (!sprite) {
        sprite = IconAtlas::Shared().Reserve(pixels, pixels);
        sprite->draw = [&icon, shown = sprite.get(), pixels] { icon.Draw(*shown, pixels); };
    }
    return sprite;
}

namespace {
std::deque<std::shared_ptr<Sprite>> prepared;
}

void Icons::Prepare(std::shared_ptr<Sprite> icon) {
    if (icon->draw && std::ranges::find(prepared, icon) == prepared.end())
        prepared.push_back(std::move(icon));
}

void Icons::DrawNextPrepared() {
    while (!prepared.empty()) {
        const std::shared_ptr<Sprite> icon = std::move(prepared.front());
        prepared.pop_front();
        if (!icon->draw) continue;  // it was seen meanwhile
        return icon->Ready();
    }
}

bool Icons::Has(std::string_view name) { return All().contains(name); }

void Icons::Register(std::string name, std::function<void(Drawing&)> draw) {
    Icon& icon = All()[std::move(name)];
    icon.draw = std::move(draw);
    // Images that show it already see the new drawing.
    for (const auto& [pixels, sprite] : icon.sprites)
        if (!sprite->draw) icon.Draw(*sprite, pixels);
}

std::vector<std::string> Icons::Names() {
    std::vector<std::string> names;
    for (const auto& [name, icon] : All()) names.push_back(name);
    return names;
}

}  // namespace engine
