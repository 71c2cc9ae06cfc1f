#include "templates/events/icebase/icebase_screen.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "game/core/text/localized_constants.h"
#include "game/events/cards/cards_view.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/icebase_screen_controller.h"
#include "game/events/icebase/snowfall.h"
#include "game/widgets/timer_widget.h"
#include "templates/events/cards/cards.h"
#include "templates/offers/offer_parts.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kName{"loc_ice_base_event_name", "FROZEN BASE"};
const LocalizedString kSkip{"loc_icebase_skip", "SKIP MISSION"};
const LocalizedString kNoCards{"loc_icebase_get_ticket", "GET A TICKET"};
const LocalizedString kCompleted{"loc_icebase_completed", "THE BASE IS YOURS!\nUNTIL NEXT TIME"};

constexpr Vec2 kPlay{460, 180}, kSkipKey{400, 150}, kTimeLeft{310, 68};

// Draws rows of mountains behind one another, over the whole width of the screen.
void DrawMountains(Drawing& d) {
    using C = Contour;
    const auto range = [&](const std::vector<Vec2>& peaks, Color top, Color foot) {
        C line = C().MoveTo(0, 0);
        for (const Vec2& peak : peaks) line.LineTo(peak.x, peak.y);
        d.Fill(line.LineTo(100, 0).Close(), top, foot);
    };
    range({{0, 62}, {10, 74}, {22, 58}, {36, 90}, {52, 60}, {66, 80}, {82, 54}, {100, 76}},
          Color::Hex(0x9FD8F8), Color::Hex(0x5E9FE0));
    d.Fill(C::Polygon({{36, 90}, {29, 74}, {34, 77}, {38, 73}, {44, 76}}), kWhite);
    d.Fill(C::Polygon({{66, 80}, {60, 69}, {65, 72}, {72, 70}}), kWhite);
    range({{0, 40}, {14, 56}, {30, 36}, {48, 54}, {62, 38}, {80, 60}, {100, 34}}, Color::Hex(0x6FB2EC),
          Color::Hex(0x3F74CC));
    d.Fill(C::Polygon({{80, 60}, {74, 52}, {79, 54}, {85, 51}}), kWhite);
    range({{0, 18}, {20, 32}, {42, 18}, {70, 34}, {100, 16}}, Color::Hex(0xEAF8FF), Color::Hex(0x9CC4EE));
}

void AddWinter(RectTransform& window) {
    Image& sky = AddBackdrop(window);
    sky.color = Color::Hex(0x2F7FE0);
    sky.style.below = Color::Hex(0xBFE9FF);
    if (!Icons::Has("ice_mountains")) Icons::Register("ice_mountains", DrawMountains);
    RectTransform& land =
        AddRect(sky.Rectangle(), "Mountains").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    land.SetSizeDelta({0, 1000}).SetAnchoredPosition({0, 330}).Object().AddComponent<Image>([](Image& image) {
        image.sprite = Icons::Get("ice_mountains", 640);
        image.raycastTarget = false;
    });
    RectTransform& snow = AddRect(sky.Rectangle(), "Snow").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    snow.SetSizeDelta({0, 332}).Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0x9CC4EE);
        image.style.below = Color::Hex(0x5C86D6);
        image.raycastTarget = false;
    });
    RectTransform& air = AddRect(sky.Rectangle(), "Snowfall").Stretch();
    std::vector<Ref<RectTransform>> flakes;
    constexpr int kFlakes = 36;
    for (int i = 0; i < kFlakes; ++i) {
        const float size = 8 + 14 * static_cast<float>(i) / kFlakes;
        RectTransform& flake = AddDisc(air, "Flake", size, kWhite.WithAlpha(0.8f)).Rectangle();
        flakes.push_back(&flake.SetAnchors({0, 1}));
    }
    air.Object().AddComponent<UISnowfall>([&](UISnowfall& fall) { fall.flakes = std::move(flakes); });
}

UITimerWidget& AddEventTimer(RectTransform& column) {
    RectTransform& place = AddRect(column, "Time left").SetAnchors({0.5f, 1}).SetSizeDelta(kTimeLeft);
    return AddTimeLeft(place.SetAnchoredPosition({0, -340}));
}

UIIceBaseScreenButtons& AddKeys(RectTransform& column, UIButton& explain) {
    RectTransform& bar = AddRect(column, "Keys").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    CanvasGroup& group = bar.SetSizeDelta({0, 460}).Object().AddComponent<CanvasGroup>();
    RectTransform& middle = AddRow(AddRect(bar, "Middle").SetAnchors({0.5f, 1}).SetSizeDelta({1000, 190}));
    middle.SetAnchoredPosition({0, -100});

    RectTransform& playParent = AddPlace(middle, "Play or buy", kPlay);
    UIButton& play = AddButton(AddRect(playParent, "Play").Stretch(),
                               {.label = LocalizedConstants::Play, .icon = "ticket", .textSize = kBigText});
    UIButton& buy = AddButton(AddRect(playParent, "No tickets").Stretch(),
                              {.label = kNoCards, .icon = "ticket", .look = kOrangeKey});
    RectTransform& skip = AddPlace(middle, "Skip", kSkipKey);
    UIButton& autocomplete = AddButton(skip, {.label = "0", .icon = "gem", .look = kOrangeKey});
    // It appears where PLAY or LEAVE were before, so a tap meant for those must not press it.
    autocomplete.waitsForCalm = true;
    RectTransform& word = AddRect(*autocomplete.scaleObjects.front(), "Word").Attach({0.5f, 1});
    AddLabel(word.SetSizeDelta({kSkipKey.x, 56}).SetAnchoredPosition({0, 26}), kSkip, kBodyText);
    RectTransform& done = AddPlace(middle, "Completed", {900, 180});
    AddLabel(AddRect(done, "Words").Stretch(), kCompleted, kHeadText, kSunny);

    UIButton& back = AddBackButton(bar);
    return bar.Object().AddComponent<UIIceBaseScreenButtons>([&](UIIceBaseScreenButtons& buttons) {
        buttons.mainCanvasGroup = &group;
        buttons.backButton = &back;
        buttons.onboardingButton = &explain;
        buttons.playParent = &playParent.Object();
        buttons.playButton = &play;
        buttons.noCardsButton = &buy;
        buttons.autocompleteLevelButton = &autocomplete;
        buttons.levelAutocompletePriceLabel =
            skip.Object().Find("Key")->Find("Face")->Find("Label")->GetComponent<Text>();
        buttons.completedRoot = &done.Object();
    });
}

}  // namespace

void AddIceBaseScreen(SharedScreens& screens) {
    screens.services.AddComponent<IceBaseScreenController>();
    const ScreenFrame frame = AddScreen(screens.windows, "Frozen base");
    AddWinter(frame.window);
    CanvasGroup& group = frame.window.Object().GetOrAddComponent<CanvasGroup>();
    RectTransform& column = frame.column;
    RectTransform& title = AddRect(column, "Title").SetAnchors({0.5f, 1}).SetSizeDelta({720, 130});
    AddLabel(title.SetAnchoredPosition({0, -240}), kName, kBigText);
    UITimerWidget& timer = AddEventTimer(column);
    RectTransform& question = AddRect(column, "What is this").SetAnchors({1, 1}).SetSizeDelta(Vec2(110));
    UIButton& explain =
        AddButton(question.SetAnchoredPosition({-kEdge - 55, -250}), {.icon = "question", .look = kBlueKey});

    UIIceBaseLevelView& banner = AddLevelBanner(column);
    UIIceBaseLevelsProgressView& levels = AddLevelsRow(column);
    UIEventCardsView& cards = AddCardsView(column, {0.5f, 0}, {0, 540});
    UIIceBaseScreenButtons& buttons = AddKeys(column, explain);
    frame.window.Object().AddComponent<UIIceBaseScreen>([&](UIIceBaseScreen& screen) {
        screen.screenCanvasGroup = &group;
        screen.eventTimerWidget = &timer;
        screen.CardsView = &cards;
        screen.SelectedLevelView = &banner;
        screen.LevelsProgressView = &levels;
        screen.Buttons = &buttons;
    });
    AddIceBaseOnboardingPopup(screens);
}

}  // namespace game
