#include "game/screens/heroes/event_hero_window.h"

#include "game/screens/counters/event_progress_bar.h"
#include "templates/screens/heroes/hero_screens.h"
#include "templates/ui/event_bar.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

namespace game {

void AddEventHeroWindow(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Event hero");
    RectTransform& place = AddRect(frame.column, "Place").SetAnchors({0.5f, 1}).SetSizeDelta({860, 190});
    UIEventProgressBar& bar = AddEventProgressBar(place.SetAnchoredPosition({0, -420}), Vec2(0));
    UIButton& close = AddCloseButton(place);
    frame.window.Object().AddComponent<UIEventHeroWindow>([&](UIEventHeroWindow& window) {
        window.shardsView = &bar;
        window.closeButton = &close;
    });
}

}  // namespace game
