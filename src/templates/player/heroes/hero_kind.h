#pragma once
#include "engine/render/mesh.h"
#include "game/economy/heroes/hero_so.h"
#include "templates/core/figures/figure_look.h"

namespace engine {
class Drawing;
}

namespace game {

struct HeroColors {
    Color suit, hair, accent, skin;
};

// How a hero's head is drawn, from back to front. What several heroes have stands in portrait.h.
struct HeroPortrait {
    using Part = void (*)(Drawing& drawing, const HeroColors& colors);

    Part back = nullptr;      // behind the head
    Part headwear = nullptr;  // hair counts
    Part face = nullptr;      // none: two eyes and a mouth
    // Clear: as his figure has it.
    Color hair = kClear, accent = kClear;
};

// All that one hero is. Each has a file in this folder and a line in heroes.cpp; levels, menus, portraits and
// prices follow from them.
struct HeroKind {
    HeroSO definition;
    FigureStyle style;
    // What only he wears or is, by which he is known from above. Measured like the ordinary head and chest:
    // from the joint below each, the face looking along +Z.
    Mesh (*onHead)() = nullptr;
    Mesh (*onBack)() = nullptr;
    Mesh (*cape)() = nullptr;  // hangs down from its upper edge
    HeroPortrait portrait;
};

// Health for 0 stars, 1 star and so on, as the menus show it. Of each ten stars the first give less and the
// last more.
std::vector<int> HealthFrom(int first, int moreWithEachStar, int stars);

// What a star brings him, by the item's id: in his hands from the beginning of each level,
inline HeroSO::StarAbility Gives(int star, const std::string& item) {
    return {star, {.autoGiven = true, .item = item, .heroMenuWidgetIcon = item}};
}
// or in the shops, for him before all others. He can keep the first two between runs.
inline HeroSO::StarAbility Offers(int star, const std::string& item) {
    return {star, {.item = item, .heroMenuWidgetIcon = item}};
}

}  // namespace game
