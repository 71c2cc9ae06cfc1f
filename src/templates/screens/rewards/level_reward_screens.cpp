#include "game/economy/economy_assets.h"
#include "game/events/missions/missions_manager.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/mini_boss_reward_screen.h"
#include "game/screens/rewards/stealth_reward_screen.h"
#include "templates/screens/rewards/reward_cards.h"
#include "templates/screens/rewards/reward_screen_parts.h"

namespace game {
namespace {

const LocalizedString kBossTitle{"loc_bossreward_title", "BOSS DEFEATED!"};
const LocalizedString kMiniBossTitle{"loc_minibossreward_title", "MINI BOSS DEFEATED!"};
const LocalizedString kMissionTitle{"loc_missionreward_title", "MISSION COMPLETE!"};
const LocalizedString kCollect{"loc_collect", "COLLECT"};
const LocalizedString kOpen{"loc_open_for_ad", "OPEN"};
const LocalizedString kNoThanks{"loc_no_thanks", "NO THANKS"};

constexpr Vec2 kChestView{1300, 1300};
constexpr float kRowHeight = 460;  // height of the cards above the middle, in canvas units
constexpr Vec2 kKey{520, 180};

struct FrameLook {
    const char* name;
    LocalizedString title;
    std::string_view icon;
    const char* adPlace;  // the publisher's name of the advert that pays for another page of chests
    ChestChances chances;
};

// The parts that the three screens with a best prize share.
struct RewardScreenFrame {
    RectTransform& window;
    RectTransform& column;
    RectTransform& panel;  // holds the chests and the cards
    RectTransform& row;
    UIBossRewardGeneralParts generalUI;
    std::vector<Ref<UIRewardChestVisual>> chests;
    std::vector<Ref<UIBestPrizePreview>> previews;
    UIBetterThanText& betterThan;
    ChestChances chances;

    template <typename Screen, typename SetUp>
    void Fill(SetUp setUp) const {
        window.Object().AddComponent<Screen>([&](Screen& screen) {
            screen.rootObject = &column.Object();
            screen.offerParent = &row;
            screen.rewardItemBuilder = RewardCards();
            screen.uiRewardTokens = &BonusTokensCard();
            screen.dataPreparer.chests = chests;
            screen.dataPreparer.bestPrizePreviews = previews;
            screen.dataPreparer.fakeChanceRangePerOffer = chances;
            screen.betterThan = &betterThan;
            screen.generalUI = generalUI;
            setUp(screen);
        });
    }
};

RectTransform& AddLogo(RectTransform& column, const FrameLook& look) {
    RectTransform& logo = AddRect(column, "Logo").SetAnchors({0.5f, 1}).SetSizeDelta({1000, 300});
    logo.SetAnchoredPosition({0, -330});
    AddIcon(logo, "glow", 520, Vec2(0.5f), {0, 60}, kSunny.WithAlpha(0.6f));
    AddIcon(logo, look.icon, 210, Vec2(0.5f), {0, 80});
    AddLabel(AddRect(logo, "Title").Attach({0.5f, 0}).SetSizeDelta({1000, 130}), look.title, kBigText,
             kSunny);
    return logo;
}

RewardScreenFrame AddFrame(SharedScreens& screens, const FrameLook& look) {
    const ScreenFrame screen = AddScreen(screens.windows, look.name);
    UIBossRewardGeneralParts parts;
    parts.shade = &AddShade(screen.window);
    parts.shade->Object().SetSiblingIndex(0);
    parts.logoParent = &AddLogo(screen.column, look);

    RectTransform& panel = AddRect(screen.column, "Panel").SetSizeDelta(kChestView);
    panel.SetAnchoredPosition({0, 10});
    std::vector<Ref<UIRewardChestVisual>> chests =
        AddChests(AddRect(panel, "Chest").SetSizeDelta(kChestView), 3);
    std::vector<Ref<UIBestPrizePreview>> previews{&AddBestPrizePreview(panel, 0, kSlate),
                                                  &AddBestPrizePreview(panel, 30, kVioletKey.below)};
    RectTransform& row =
        AddRect(panel, "Cards").SetSizeDelta({900, 300}).SetAnchoredPosition({0, kRowHeight});
    UIBetterThanText& betterThan = AddBetterThanText(screen.column);

    const auto place = [&](const char* name, float y, Vec2 size) -> RectTransform& {
        return AddRect(screen.column, name).Attach({0.5f, 0}).SetSizeDelta(size).SetAnchoredPosition({0, y});
    };
    parts.collectButton = &AddButton(place("Collect", 220, kKey), {.label = kCollect});
    parts.rewardedButton = &AddAdButton(place("Open", 320, kKey), look.adPlace, kOpen);
    parts.noThanksButton = &AddButton(place("No thanks", 150, {400, 120}),
                                      {.label = kNoThanks, .look = kBlueKey, .textSize = kBodyText});
    for (const Ref<UIButton>& button : {parts.collectButton, parts.rewardedButton, parts.noThanksButton})
        button->disabledTint = kWhite;  // stays bright: it is disabled only while it appears or disappears
    return {screen.window,     screen.column,       panel,      row,         parts,
            std::move(chests), std::move(previews), betterThan, look.chances};
}

}  // namespace

void AddBossRewardScreen(SharedScreens& screens) {
    const RewardPack& pack = EconomyAssets::Shared().bossRewardGenerator.cycleRewardPack;
    AddFrame(screens, {"Boss reward", kBossTitle, "skull", "ad_rewarded_boss_chest", PageChances(pack)})
        .Fill<UIBossRewardScreen>([](UIBossRewardScreen& screen) {
            SceneObject& logo = screen.generalUI.logoParent->Object();
            screen.title = logo.GetComponentInChildren<Text>();
            screen.sign = logo.Find("skull")->GetComponent<Image>();
        });
}

void AddMissionsRewardScreen(SharedScreens& screens) {
    AddFrame(screens,
             {"Mission reward", kMissionTitle, "trophy", "ad_rewarded_mission_chest", MissionChances()})
        .Fill<UIMissionsRewardScreen>([](UIMissionsRewardScreen& screen) {
            screen.getMissionDifficulty = &MissionsManager::GetCurrentMissionDifficulty;
        });
}

void AddMiniBossRewardScreen(SharedScreens& screens) {
    const RewardPack& pack = EconomyAssets::Shared().miniBossRewardGenerator.cycleRewardPack;
    const RewardScreenFrame frame = AddFrame(screens, {"Mini boss reward", kMiniBossTitle, "skull",
                                                       "ad_rewarded_miniboss_chest", PageChances(pack)});
    Image& glow = AddIcon(frame.column, "glow", 420, Vec2(0.5f), Vec2(0), kSunny.WithAlpha(0.5f));
    glow.Object().SetSiblingIndex(0);
    glow.Object().SetActive(false);
    frame.Fill<UIMiniBossRewardScreen>([&](UIMiniBossRewardScreen& screen) {
        screen.caseGlow = &glow.Object();
        screen.rewardPanel = &frame.panel;
        screen.rewardPanelStartPos = {0, -260};
        screen.heroRewardOffset = {60, -260};
        screen.tokensRewardOffset = {60, -260};
    });
}

void AddStealthRewardScreen(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Stealth reward");
    Image& shade = AddShade(frame.window);
    shade.Object().SetSiblingIndex(0);
    RectTransform& outside = AddRect(frame.column, "Outside").SetAnchoredPosition({700, 900});
    RectTransform& holder = AddRect(frame.column, "Case").SetSizeDelta(kChestView);
    const Ref<UIRewardChestVisual> chest = AddChests(holder, 1).front();
    Image& money = AddIcon(frame.column, "rays", 900, Vec2(0.5f), {0, 60}, kSunny.WithAlpha(0.5f));
    money.Object().SetSiblingIndex(0);
    frame.window.Object().AddComponent<UIStealthRewardScreen>([&](UIStealthRewardScreen& screen) {
        screen.shadeImage = &shade;
        screen.flyOutCasePosition = &outside;
        screen.casesHolder = &holder;
        screen.case_ = chest;
        screen.fxMoney = &money.Object();
    });
}

}  // namespace game
