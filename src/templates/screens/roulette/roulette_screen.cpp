#include "templates/screens/roulette/roulette_screen.h"

#include "game/core/text/localized_string.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/roulette/reward_roulette.h"
#include "game/widgets/ad_button.h"
#include "templates/screens/roulette/roulette_cells.h"
#include "templates/ui/event_bar.h"
#include "templates/widgets/shared_screens.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kTitle{"loc_roulette_title", "LUCKY SPIN"};
const LocalizedString kSpin{"loc_roulette_spin", "SPIN!"};
const LocalizedString kOnceMore{"loc_roulette_once_more", "SPIN ONCE MORE"};
const LocalizedString kTake{"loc_roulette_done", "DONE"};

constexpr Vec2 kPanel{1010, 910};
constexpr float kStep = kRouletteCell + 26;  // from one cell to the next

// Where the prizes lie, in columns and rows from the middle, so that the light runs in a ring.
constexpr Vec2 kRing[] = {{-1, 0.5f}, {0, 0.5f}, {1, 0.5f}, {1, -0.5f}, {0, -0.5f}, {-1, -0.5f}};

// Lamps along the rim, from one corner of the head round to the other.
void AddBulbs(RectTransform& panel) {
    constexpr int kBeside = 7, kBelow = 9;
    const Vec2 half = kPanel / 2.0f - 17.0f;
    int lamps = 0;
    const auto add = [&](Vec2 at) {
        const Color color = ++lamps % 2 ? kWhite : kSunny;
        AddDisc(panel, "Lamp", 22, color).Rectangle().SetAnchoredPosition(at);
    };
    for (int i = 0; i < kBeside; ++i)
        for (const float side : {-1.0f, 1.0f})
            add({half.x * side, half.y - 260 - 90 * static_cast<float>(i)});
    for (int i = 0; i < kBelow; ++i) add({(static_cast<float>(i) / (kBelow - 1) - 0.5f) * 780, -half.y});
}

RectTransform& AddMachine(RectTransform& popup) {
    RectTransform& panel = AddRect(popup, "Machine").SetSizeDelta(kPanel).SetAnchoredPosition({0, 230});
    AddIcon(panel, "rays", 1700, Vec2(0.5f), Vec2(0), kSunny.WithAlpha(0.3f));
    RectTransform& body = AddRect(panel, "Body").Stretch();
    body.Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0xF5406E);
        image.style = {.radius = 90,
                       .below = Color::Hex(0x8E1250),
                       .outline = 12,
                       .outlineColor = kInk,
                       .shadow = 50,
                       .shadowOffset = {0, -24}};
    });
    RectTransform& field = AddRect(panel, "Field").Stretch(34, 34, 190, 34);
    field.Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0x2A1660);
        image.style = {.radius = 64, .below = Color::Hex(0x17104A), .outline = 10, .outlineColor = kSunny};
        image.raycastTarget = false;
    });
    AddBulbs(panel);
    RectTransform& head = AddRect(panel, "Title").SetAnchors({0.5f, 1}).SetSizeDelta({800, 130});
    AddLabel(head.SetAnchoredPosition({0, -104}), kTitle, kBigText, kSunny);
    return field;
}

}  // namespace

void AddRewardRoulette(SharedScreens& screens) {
    screens.services.AddComponent<RewardRouletteController>();
    const ScreenFrame frame = AddScreen(screens.windows, "Roulette");
    Image& back = AddShade(frame.window);
    back.Object().SetSiblingIndex(0);
    RectTransform& popup = AddRect(frame.column, "Popup").Stretch();
    RectTransform& field = AddMachine(popup);

    const auto place = [&](RectTransform& parent, const char* name, Vec2 at, Vec2 size) -> RectTransform& {
        return AddRect(parent, name).SetSizeDelta(size).SetAnchoredPosition(at);
    };
    UIButton& roll =
        AddButton(place(popup, "Roll", {0, -380}, {560, 190}), {.label = kSpin, .textSize = kBigText});
    RectTransform& after = AddRect(popup, "After the spin").Stretch();
    CanvasGroup& group = after.Object().AddComponent<CanvasGroup>();
    AddLabel(place(after, "Once more", {0, -292}, {900, 70}), kOnceMore, kHeadText);
    RectTransform& gems = place(after, "For gems", {-205, -410}, {380, 150});
    UIButton& forGems = AddButton(gems, {.label = "0", .icon = "gem", .look = kOrangeKey});
    UIAdButton& forAdvert =
        AddAdButton(place(after, "For an advert", {205, -410}, {380, 150}), "ad_event_roulette_reroll", "");
    forGems.waitsForCalm = true;  // the button appears where the player has just pressed the first one
    UIButton& close =
        AddButton(place(after, "Close", {0, -580}, {440, 130}), {.label = kTake, .look = kBlueKey});
    UIEventProgressBar& bar = AddEventProgressBar(popup, {0, -780});

    frame.window.Object().AddComponent<UIRewardRoulette>([&](UIRewardRoulette& roulette) {
        roulette.back = &back;
        roulette.popup = &popup.Object();
        roulette.rewardItemBuilder = RouletteCells();
        for (const Vec2 at : kRing)
            roulette.places.push_back(&place(field, "Place", at * kStep, Vec2(kRouletteCell)).Object());
        roulette.rerollCostText = gems.Object().GetComponentInChildren<Text>();
        roulette.secondButtonsGroup = &group;
        roulette.rollBtn = &roll;
        roulette.closeBtn = &close;
        roulette.rerollForGemsBtn = &forGems;
        roulette.rerollForAdsBtn = &forAdvert;
        roulette.eventProgressBar = &bar;
    });
}

}  // namespace game
