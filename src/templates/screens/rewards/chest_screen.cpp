#include "game/screens/chests/chest_screen.h"

#include "engine/canvas/icons.h"
#include "game/events/framework/live_event.h"
#include "game/screens/chests/reward_summary_view.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/widgets/chest_tap_attraction_view.h"
#include "templates/screens/rewards/reward_cards.h"
#include "templates/screens/rewards/reward_screen_parts.h"
#include "templates/ui/event_bar.h"

namespace game {
namespace {

const LocalizedString kOpenChest{"loc_open", "OPEN"};
const LocalizedString kSkip{"loc_skip", "SKIP"};
const LocalizedString kYouGot{"loc_chest_summary", "YOUR REWARDS"};
const LocalizedString kClaim{"loc_claim", "CLAIM"};
const LocalizedString kTwice{"loc_claimx2", "CLAIM x2"};

constexpr Vec2 kView{1300, 1300};
constexpr Vec2 kOpenKey{520, 180};

SceneObject& AddSky(RectTransform& window, Color top, Color below) {
    RectTransform& ground = AddRect(window, "Ground").Stretch();
    ground.Object().AddComponent<Image>([&](Image& image) {
        image.color = top;
        image.style.below = below;
    });
    return ground.Object();
}

// The backgrounds for the events' chests. The one without an event is for all other chests.
std::vector<UIChestScreen::BackgroundBinding> AddSkies(RectTransform& window) {
    std::vector<UIChestScreen::BackgroundBinding> grounds{
        {EventType::None, &AddSky(window, Color::Hex(0x4A63C8), Color::Hex(0x1C2450))}};
    for (const auto& event : LiveEvent::All()) {
        const LiveEvent::Look look = event->GetLook();
        grounds.push_back({event->Type(), &AddSky(window, look.skyTop, look.sky)});
    }
    return grounds;
}

UIChestTapAttractionView& AddTapHint(RectTransform& column) {
    RectTransform& hint =
        AddRect(column, "Tap hint").SetSizeDelta({400, 400}).SetAnchoredPosition({150, -620});
    RectTransform& target = AddRect(hint, "Target").SetAnchoredPosition({-90, 110});
    Image& ring = AddIcon(hint, "ring", 190, Vec2(0.5f), {-90, 110});
    RectTransform& hand = AddRect(hint, "Hand").SetSizeDelta(Vec2(230)).SetAnchoredPosition({40, -40});
    AddIcon(hand, "hand", 230);
    return hint.Object().AddComponent<UIChestTapAttractionView>([&](UIChestTapAttractionView& view) {
        view.scaleRoot = &ring.Object();
        view.tapTarget = &target.Object();
        view.handRoot = &hand;
    });
}

UIRewardSummaryView& AddSummary(RectTransform& column) {
    RectTransform& summary = AddRect(column, "Summary").Stretch();
    Image& glow = AddIcon(summary, "rays", 1500, Vec2(0.5f), {0, 200}, kSunny.WithAlpha(0.35f));
    RectTransform& header = AddRect(summary, "Header").SetAnchors({0.5f, 1}).SetSizeDelta({1000, 140});
    Text& words = AddLabel(header.SetAnchoredPosition({0, -320}), kYouGot, kBigText, kSunny);
    RectTransform& cards = AddRect(summary, "Cards").SetAnchoredPosition({0, 200});
    cards.Object().SetLocalScale(1.25f);

    const auto place = [&](const char* name, Vec2 at, Vec2 size) -> RectTransform& {
        return AddRect(summary, name).Attach({0.5f, 0}).SetSizeDelta(size).SetAnchoredPosition(at);
    };
    UIAdButton& twice =
        AddAdButton(place("Twice", {0, 470}, {600, 170}), "ad_rewarded_chest_claimx2", kTwice);
    RectTransform& gems = place("For gems", {0, 290}, {600, 160});
    UIButton& forGems = AddButton(gems, {.label = "0", .icon = "gem", .look = kOrangeKey});
    Text& price = *gems.Object().GetComponentInChildren<Text>();
    RectTransform& factor = AddRect(*price.Object().Parent()->Rectangle(), "Twice").SetSizeDelta({90, 100});
    factor.Object().SetSiblingIndex(0);  // to the left of the price
    AddLabel(factor, "x2", kHeadText, kSunny);
    forGems.waitsForCalm = true;  // the button appears where the player has just tapped to open the chest
    UIButton& claim = AddButton(place("Claim", {0, 120}, {440, 140}), {.label = kClaim, .look = kBlueKey});
    UIEventProgressBar& bar = AddEventProgressBar(summary, {0, -260});
    return summary.Object().AddComponent<UIRewardSummaryView>([&](UIRewardSummaryView& view) {
        view.builder = RewardCards();
        view.itemsParent = &cards.Object();
        view.itemsInterval = {240, 260};
        view.claimButton = &claim;
        view.claimMultiplyGemsButton = &forGems;
        view.claimMultiplyAdButton = &twice;
        view.claimMultiplyGemsPriceLabel = &price;
        view.headerText = &words;
        view.glowElement = &glow.Object();
        view.eventProgressBar = &bar;
    });
}

UIChestCounterView& AddCounterView(RectTransform& column) {
    RectTransform& place = AddRect(column, "Which").SetAnchors({0.5f, 1}).SetSizeDelta({240, 80});
    Text& label = AddLabel(place.SetAnchoredPosition({0, -190}), "", kHeadText);
    return place.Object().AddComponent<UIChestCounterView>(
        [&](UIChestCounterView& view) { view.label = &label; });
}

}  // namespace

void AddChestScreen(SharedScreens& screens) {
    screens.services.AddComponent<ChestViewController>();
    const ScreenFrame frame = AddScreen(screens.windows, "Chests");
    RectTransform& column = frame.column;
    std::vector<UIChestScreen::BackgroundBinding> grounds = AddSkies(frame.window);
    RectTransform& everywhere = AddRect(frame.window, "Anywhere").Stretch();
    everywhere.Object().AddComponent<TouchArea>();
    Button& anywhere = everywhere.Object().AddComponent<Button>();
    column.Object().SetAsLastSibling();

    RectTransform& opened = AddRect(column, "Place of the open chest").SetAnchoredPosition({0, -330});
    opened.Object().SetLocalScale(0.85f);
    RectTransform& chestView = AddRect(column, "Chest").SetSizeDelta(kView).SetAnchoredPosition({0, 20});
    const std::vector<Ref<UIRewardChestVisual>> chests = AddChests(chestView, 3);
    auto& preview = AddBestPrizePreview<UIBestPrizeAdChestPreview>(column, 0, kVioletKey.below);
    preview.anyHero->SetActive(false);  // here the card's icon shows any hero
    preview.heroImage = Icons::Get("any_hero");
    preview.spinImage = &AddIcon(*preview.cardRectTransform, "wheel", 190, Vec2(0.5f), {0, 40});
    preview.Object().Rectangle()->SetAnchoredPosition({330, 310});  // below the chest's contents
    RectTransform& row = AddRect(column, "Cards").SetSizeDelta({900, 300}).SetAnchoredPosition({0, 300});
    RectTransform& info = AddRect(column, "Contents").SetSizeDelta({900, 300}).SetAnchoredPosition({0, 615});
    UIChestTapAttractionView& hint = AddTapHint(column);
    UIChestCounterView& counter = AddCounterView(column);

    RectTransform& open = AddRect(column, "Open").Attach({0.5f, 0}).SetSizeDelta(kOpenKey);
    UIButton& openButton = AddButton(open.SetAnchoredPosition({0, 220}), {.label = kOpenChest});
    openButton.disabledTint = kWhite;
    RectTransform& skipRoot = AddRect(column, "Skip").SetAnchors({1, 0}).SetSizeDelta({240, 120});
    UIButton& skip = AddButton(AddRect(skipRoot.SetAnchoredPosition({-160, 120}), "Key").Stretch(),
                               {.label = kSkip, .look = kBlueKey, .textSize = kBodyText});
    UIRewardSummaryView& summary = AddSummary(column);

    frame.window.Object().AddComponent<UIChestScreen>([&](UIChestScreen& screen) {
        screen.rootObject = &column.Object();
        screen.offerParent = &row;
        screen.rewardItemBuilder = RewardCards();
        screen.uiRewardTokens = &BonusTokensCard();
        screen.dataPreparer.chests = chests;
        screen.dataPreparer.bestPrizePreviews = {&preview};
        screen.dataPreparer.fakeChanceRangePerOffer = {{0, 0}};  // unused: these prizes know their chance
        screen.openButton = &openButton;
        screen.skipButton = &skip;
        screen.skipButtonRoot = &skipRoot.Object();
        screen.fullScreenButton = &anywhere;
        screen.chestInfoParent = &info;
        screen.tapAttractionView = &hint;
        screen.rewardSummaryView = &summary;
        screen.chestParent = &chestView;
        screen.openedChestParentAnchor = &opened;
        screen.chestCounterView = &counter;
        screen.backgroundBindings = std::move(grounds);
    });
}

}  // namespace game
