#include "templates/events/menu/event_menu.h"

#include "game/events/cards/card_controller.h"
#include "game/events/framework/live_event.h"
#include "game/events/menu/darkness.h"
#include "game/events/menu/event_button_controller.h"
#include "game/widgets/lock.h"
#include "game/widgets/timer_widget.h"
#include "templates/events/cards/cards.h"
#include "templates/events/tower/tower_screens.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/notificator.h"
#include "templates/widgets/overlays.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

constexpr Vec2 kSize{204, 212};
constexpr float kTop = 360, kNext = 280;  // kTop: below the currencies and the pack's progress strip
constexpr float kGlow = 640;
constexpr KeyLook kLockedKey{Color::Hex(0x8A94B8), Color::Hex(0x6A7499), Color::Hex(0x454D6E)};

struct Face {
    RectTransform& root;
    UIButton& button;
    Text& title;
};
Face AddFace(RectTransform& place, std::string name, std::string_view icon, const KeyLook& look, Color tint) {
    RectTransform& root = AddRect(place, std::move(name)).Stretch();
    RectTransform& key = AddSeenPart(root);
    DrawKey(key, look);
    AddIcon(key, icon, 104, Vec2(0.5f), {0, 36}, tint);
    RectTransform& words = AddRect(key, "Title").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    Text& title = AddLabel(words.SetSizeDelta({-20, 84}).SetAnchoredPosition({0, 14}), "", kSmallText);
    UIButton& button = MakeButton(root, key);
    button.soundType = UIButton::SoundType::None;  // the code that opens the event plays the click
    // The button stays bright, since it is disabled only while the open look replaces the locked one, and
    // after a tap on Exit.
    button.disabledTint = kWhite;
    return {root, button, title};
}

// The time left, at the lower edge of the button.
UITimerWidget& AddTime(RectTransform& root) {
    RectTransform& pill = AddRect(root, "Time").SetAnchors({0.5f, 0}).SetSizeDelta({208, 54});
    Image& ground = pill.SetAnchoredPosition({0, -20}).Object().AddComponent<Image>([](Image& image) {
        image.color = kNight;
        image.style = {.radius = 26, .outline = 5, .outlineColor = kInk};
        image.raycastTarget = false;
    });
    AddIcon(ground.Rectangle(), "clock", 58, {0, 0.5f}, {20, 0});
    Text& left = AddPlainText(AddRect(pill, "Left").Stretch(50, 12), "", kSmallText, kWhite);
    return pill.Object().AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &left; });
}

UIEventButton& AddEventButton(RectTransform& column, const LiveEvent& event, float below) {
    const LiveEvent::Look look = event.GetLook();
    RectTransform& place = AddRect(column, "Event").Attach({0, 1}).SetSizeDelta(kSize);
    place.SetAnchoredPosition({kEdge, -below});
    Image& rays = AddIcon(place, "glow", 330, Vec2(0.5f), Vec2(0), look.keyTop.WithAlpha(0.7f));
    const Face open = AddFace(place, "Open", look.icon, {look.keyTop, look.key, look.keyLip}, kWhite);
    const Face locked = AddFace(place, "Locked", look.icon, kLockedKey, kWhite.WithAlpha(0.35f));
    const Face exit = AddFace(place, "Exit", "exit", kBlueKey, kWhite);
    exit.button.leadsBack = true;
    UITimerWidget& left = AddTime(open.root);
    UITimerWidget& toNext = AddTime(locked.root);
    UILock& lock = AddLock(locked.root, 100);
    lock.Object().Rectangle()->SetAnchoredPosition({0, 30});
    RectTransform& pivot = AddRect(column, "Exit place").SetAnchors({0, 0}).SetSizeDelta(Vec2(0));
    pivot.SetAnchoredPosition({kEdge, 300 + kSize.y});  // Exit's upper left corner in the hub, above the row
    RectTransform& message = AddRect(place, "Message place").SetAnchors({1, 0.5f}).SetSizeDelta(Vec2(0));
    message.SetAnchoredPosition({330, -40});

    return place.Object().AddComponent<UIEventButton>([&](UIEventButton& button) {
        button.eventType = event.Type();
        button.enabledRoot = &open.root.Object();
        button.disabledRoot = &locked.root.Object();
        button.exitRoot = &exit.root.Object();
        button.enabledButton = &open.button;
        button.disabledButton = &locked.button;
        button.exitButton = &exit.button;
        button.widgets = {&left, &toNext};
        button.title = &open.title;
        button.titleDisabled = &locked.title;
        button.titleExit = &exit.title;
        button.notificator = &AddNotificator(place);
        button.particles = &rays.Object();
        button.lock = &lock;
        button.pivot = &pivot;
        button.enabledRootCanvas = &open.root.Object().AddComponent<CanvasGroup>();
        button.disabledRootCanvas = &locked.root.Object().AddComponent<CanvasGroup>();
        button.glowTransform = &rays.Object();
        button.messageTransform = &message.Object();
    });
}

void AddDarkness(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "Darkness").Stretch();
    RectTransform& dark = AddRect(window, "Dark").Stretch();
    AddShade(dark).color = kInk.WithAlpha(0.88f);
    // The column is the same as in the menu, so that the button keeps its place when the screen changes.
    RectTransform& column = AddSafeColumn(window);
    Image& glow = AddIcon(column, "rays", kGlow, {0, 1}, Vec2(0), kSunny.WithAlpha(0.8f));
    RectTransform& holder = AddRect(column, "Button").Stretch();
    window.Object().AddComponent<UIDarknessEventTool>([&](UIDarknessEventTool& darkness) {
        for (const auto& event : LiveEvent::All())
            for (const std::type_index window : event->FirstScreens())
                darkness.hidingWindowTypes.push_back(window);
        darkness.group = &dark.Object().AddComponent<CanvasGroup>();
        darkness.buttonHolder = &holder.Object();
        darkness.glow = &glow.Object();
    });
}

}  // namespace

std::vector<Ref<MenuEventButton>> AddEventButtons(RectTransform& column) {
    std::vector<Ref<MenuEventButton>> buttons;
    float below = kTop;
    for (const auto& event : LiveEvent::All()) {
        buttons.push_back(&AddEventButton(column, *event, below));
        below += kNext;
    }
    return buttons;
}

float EndOfEventButtons() { return kTop + kNext * static_cast<float>(LiveEvent::All().size()); }

void AddEventMenu(SharedScreens& screens) {
    screens.services.AddComponent<CardControllerHub>();
    screens.services.AddComponent<EventButtonControllerHub>();
    AddDarkness(screens);
    AddCardPopup(screens);
    AddTowerScreens(screens);
}

}  // namespace game
