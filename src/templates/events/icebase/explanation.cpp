#include "game/core/text/localized_string.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/widgets/timer_widget.h"
#include "templates/events/icebase/icebase_screen.h"
#include "templates/offers/offer_parts.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kEventName{"loc_ice_base_event_name", "FROZEN BASE"};
const LocalizedString kGo{"loc_icebase_go", "LET'S GO!"};

struct Line {
    const char* icon;
    const LocalizedString words;
};
const std::array<Line, 3> kLines{{
    {"mission", {"loc_icebase_about_1", "FIGHT YOUR WAY THROUGH THE BASE, ONE MISSION AFTER ANOTHER"}},
    {"wheel", {"loc_icebase_about_2", "EACH VICTORY BRINGS A CHEST OR A SPIN OF THE WHEEL"}},
    {"outfit_yellowpip", {"loc_icebase_about_3", "COLLECT SHARDS AND WIN A HERO WHO LIVES ONLY HERE"}},
}};

CanvasGroup& AddLine(RectTransform& lines, const Line& line) {
    RectTransform& place = AddCard(AddPlace(lines, line.icon, {0, 210}));
    AddIcon(place, line.icon, 170, {0, 0.5f}, {110, 0});
    AddLabel(AddRect(place, "Words").Stretch(210, 24, 10, 10), line.words, kBodyText);
    return place.Object().AddComponent<CanvasGroup>();
}

}  // namespace

void AddIceBaseOnboardingPopup(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "About the frozen base").Stretch();
    AddShade(window);
    CanvasGroup& group = window.Object().GetOrAddComponent<CanvasGroup>();
    RectTransform& panel = AddPanel(AddRect(window, "Panel").SetSizeDelta({920, 1240}), kEventName);
    RectTransform& lines = AddColumn(AddRect(panel, "Lines").Stretch(48, 48, 180, 330));
    std::vector<Ref<CanvasGroup>> parts;
    for (const Line& line : kLines) parts.push_back(&AddLine(lines, line));
    RectTransform& time = AddRect(panel, "Time left").SetAnchors({0.5f, 0}).SetSizeDelta({310, 68});
    UITimerWidget& timer = AddTimeLeft(time.SetAnchoredPosition({0, 286}));
    RectTransform& key = AddRect(panel, "Go").Attach({0.5f, 0}).SetSizeDelta({520, 170});
    UIButton& go = AddButton(key.SetAnchoredPosition({0, 48}), {.label = kGo});
    go.leadsBack = true;
    window.Object().AddComponent<UIIceBaseOnboardingPopup>([&](UIIceBaseOnboardingPopup& popup) {
        popup.mainCanvasGroup = &group;
        popup.playButton = &go;
        popup.eventTimerWidget = &timer;
        popup.descriptionCanvasGroups = std::move(parts);
    });
}

}  // namespace game
