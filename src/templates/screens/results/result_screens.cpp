#include "templates/screens/results/result_screens.h"

#include "templates/screens/results/result_screen_parts.h"

namespace game {

void AddResultScreens(SharedScreens& screens) {
    AddContractsScreen(screens);
    AddDeathScreen(screens);
    AddEventDeathScreen(screens);
    AddTutorialFinalScreen(screens);
    AddGemRushScreen(screens);
    AddRateUsScreen(screens);
}

Text& AddHeadline(RectTransform& column, std::string words, float below, float size, Color color) {
    RectTransform& place = AddRect(column, words).SetAnchors({0.5f, 1}).SetSizeDelta({1000, size * 1.35f});
    return AddLabel(place.SetAnchoredPosition({0, -below}), std::move(words), size, color);
}

RectTransform& AddKeyPlace(RectTransform& column, std::string name, float above, Vec2 size) {
    return AddRect(column, std::move(name))
        .SetAnchors({0.5f, 0})
        .SetSizeDelta(size)
        .SetAnchoredPosition({0, above});
}

}  // namespace game
