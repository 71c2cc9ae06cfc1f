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
    Part headwear = nullptr;  // hats and hair
    Part face = nullptr;      // null: two eyes and a mouth
    // kClear: the colour that the hero's figure has.
    Color hair = kClear, accent = kClear;
};

// Everything that makes up one hero. Each hero has a file in this folder and a word in heroes.cpp; levels,
// menus, portraits and prices follow from them.
struct HeroKind {
    HeroSO definition;
    FigureStyle style;
    // Parts that only this hero has, by which the player knows him from above. They are modelled like the
    // ordinary head and chest: with the joint below each as the origin, and the face looking along +Z.
    Mesh (*onHead)() = nullptr;
    Mesh (*onBack)() = nullptr;
    Mesh (*cape)() = nullptr;  // hangs down from its upper edge
    HeroPortrait portrait;
};

// Health for 0 stars, 1 star and so on, as the menus show it. Of each ten stars the first give less and the
// last more.
std::vector<int> HealthFrom(int first, int moreWithEachStar, int stars);

// A star that gives the hero an item, which he has from the start of each run. `item`: its id.
inline HeroSO::StarAbility Gives(int star, const std::string& item) {
    return {star, {.autoGiven = true, .item = item, .heroMenuWidgetIcon = item}};
}
// A star with which the levels' shops offer the hero a weapon. If it is one of his first two such weapons, it
// is kept for him while the player uses another hero in the same contract.
inline HeroSO::StarAbility Offers(int star, const std::string& item) {
    return {star, {.item = item, .heroMenuWidgetIcon = item}};
}

}  // namespace game
