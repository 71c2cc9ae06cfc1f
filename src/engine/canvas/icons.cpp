#include "engine/canvas/icons.h"

#include <deque>
#include <map>
#include <set>

#include "engine/canvas/drawing.h"
#include "engine/canvas/engine_icons.h"
#include "engine/canvas/icon_atlas.h"
#include "engine/core/error.h"

namespace engine {
namespace {

struct Icon {
    std::function<void(Drawing&)> draw;
    std::map<int, std::shared_ptr<Sprite>> sprites;  // by width in pixels

    Picture Draw(int pixels) const {
        Drawing drawing(pixels);
        draw(drawing);
        return drawing.Finish();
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

Icon& Find(std::string_view name) {
    const auto found = All().find(name);
    if (found == All().end()) throw Error("there is no icon '" + std::string(name) + "'");
    return found->second;
}

}  // namespace

std::shared_ptr<Sprite> Icons::Get(std::string_view name, int pixels) {
    Icon& icon = Find(name);
    std::shared_ptr<Sprite>& sprite = icon.sprites[pixels];
    if (!sprite) {
        sprite = IconAtlas::Shared().Reserve(pixels, pixels);
        sprite->draw = [&icon, shown = sprite.get(), pixels] { IconAtlas::Write(*shown, icon.Draw(pixels)); };
    }
    return sprite;
}

namespace {
using SizedIcon = std::pair<std::string, int>;
std::set<SizedIcon> prepared;     // all icons that Prepare was called for
std::deque<SizedIcon> toPrepare;  // those that wait to be drawn
}  // namespace

void Icons::Prepare(std::string_view name, int pixels) {
    const SizedIcon icon(name, pixels);
    if (prepared.insert(icon).second) toPrepare.push_back(icon);
}

void Icons::DrawNextPrepared() {
    while (!toPrepare.empty()) {
        const auto [name, pixels] = toPrepare.front();
        toPrepare.pop_front();
        const std::shared_ptr<Sprite> sprite = Get(name, pixels);
        if (!sprite->draw) continue;  // it was shown meanwhile, and drawn for that
        // The picture goes into the atlas only when the icon is first shown, since sending ten changes of the
        // atlas at once costs no more than sending one.
        sprite->draw = [shown = sprite.get(), picture = Draw(name, pixels)] {
            IconAtlas::Write(*shown, picture);
        };
        return;
    }
}

Picture Icons::Draw(std::string_view name, int pixels) { return Find(name).Draw(pixels); }

bool Icons::Has(std::string_view name) { return All().contains(name); }

void Icons::Register(std::string name, std::function<void(Drawing&)> draw) {
    Icon& icon = All()[std::move(name)];
    icon.draw = std::move(draw);
    // Images that already show the icon get the new drawing, too.
    for (const auto& [pixels, sprite] : icon.sprites)
        if (!sprite->draw) IconAtlas::Write(*sprite, icon.Draw(pixels));
}

std::vector<std::string> Icons::Names() {
    std::vector<std::string> names;
    for (const auto& [name, icon] : All()) names.push_back(name);
    return names;
}

}  // namespace engine
