#include "game/screens/results/death_screen.h"
#include "engine/canvas/canvas_group.h"
#include "game/core/text/localized_constants.h"
#include "game/screens/results/death_screen_reward.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/ui/hud/level_progress_node.h"
#include "templates/screens/results/result_screen_parts.h"
#include "templates/screens/rewards/reward_cards.h"
#include "templates/screens/rewards/reward_screen_parts.h"
#include "templates/ui/hud/hud_parts.h"

namespace game {
namespace {

const LocalizedString kFailed{"loc_contract_failed", "FAILED!"};
const LocalizedString kMission{"loc_mission", "MISSION"};
const LocalizedString kLastChance{"loc_last_chance", "LAST CHANCE!"};
const LocalizedString kGoOn{"loc_continue_contract", "GO ON"};
const LocalizedString kGiveUp{"loc_give_up", "GIVE UP"};
const LocalizedString kRestart{"loc_restart_contract", "RESTART"};
constexpr const char* kAdPlace = "ad_rewarded_continue";  // the publisher's name of the offer

constexpr Vec2 kPanel{940, 800};
constexpr float kStrip = 40;  // height of the strip of levels above the panel's middle
constexpr float kStripScale = 1.5f;
constexpr float kPointer = -74;  // height of the line from the level where the hero died back to the first
constexpr float kKeys = -245;
constexpr Vec2 kGiveUpKey{340, 150}, kGoOnKey{440, 190};

UILastChancePopup& AddLastChance(RectTransform& column) {
    RectTransform& popup = AddRect(column, "Last chance").SetSizeDelta(kPanel).SetAnchoredPosition({0, -200});
    CanvasGroup& group = popup.Object().AddComponent<CanvasGroup>();
    RectTransform& panel = AddPanel(AddRect(popup, "Panel").Stretch(), kLastChance);

    // The strip hangs 262 canvas units below the upper edge of its place, so 38 above its middle.
    RectTransform& place = AddRect(panel, "Progress").SetSizeDelta({900, 600});
    place.SetAnchoredPosition({0, kStrip - 38 * kStripScale}).Object().SetLocalScale(kStripScale);
    UILevelProgessNode& strip = AddLevelProgressStrip(place);
    strip.Object().SetActive(true);
    strip.canvasGroup->alpha = 1;

    RectTransform& start = AddRect(panel, "Line start").SetSizeDelta(Vec2(0));
    start.SetAnchoredPosition({0, kPointer});
    const auto draw = [](Image& image) {
        image.color = kRedKey.below;
        image.style.radius = 6;
    };
    RectTransform& line = AddRect(panel, "Line").SetPivot({1, 0.5f}).SetSizeDelta({100, 12});
    line.Object().AddComponent<Image>(draw);
    RectTransform& rise = AddRect(line, "Rise").SetAnchors({1, 0}).SetPivot({1, 0}).SetSizeDelta({12, 48});
    rise.Object().AddComponent<Image>(draw);
    Image& arrow = AddIcon(panel, "arrow", 76, Vec2(0.5f), Vec2(0), kRedKey.below);
    arrow.Object().SetLocalRotation(AngleAxis(90, kForward));

    const auto key = [&](const char* name, float x, Vec2 size) -> RectTransform& {
        return AddRect(panel, name).SetSizeDelta(size).SetAnchoredPosition({x, kKeys});
    };
    UIButton& giveUp = AddButton(key("Give up", -230, kGiveUpKey),
                                 {.label = kGiveUp, .look = kRedKey, .textSize = kBodyText});
    UIAdButton& goOn = AddAdButton(key("Go on", 200, kGoOnKey), kAdPlace, kGoOn);
    giveUp.waitsForCalm = true;  // the popup appears while the player's thumb may still be steering
    // The buttons stay bright, since they are disabled only when one of them was chosen.
    goOn.disabledTint = giveUp.disabledTint = kWhite;
    UILastChancePopup& part = popup.Object().AddComponent<UILastChancePopup>([&](UILastChancePopup& chance) {
        chance.levelProgessNode = &strip;
        chance.reviveButton = &goOn;
        chance.loseProgressButton = &giveUp;
        chance.canvasGroup = &group;
        chance.blinkingColor = kSunny;
        chance.passedColor = kRedKey.below;
        chance.loseProgressColor = kMutedInk;
        chance.animationDummy = &panel.Object();
        chance.arrow = &arrow;
        chance.lineStartRT = &start;
        chance.lineRT = &line;
    });
    goOn.rewardedClick.Add<&UILastChancePopup::OnReviveButton>(&part);
    giveUp.Clicked.Add<&UILastChancePopup::OnLoseProgressButton>(&part);
    return part;
}

UIDeathScreenReward& AddReward(RectTransform& column) {
    RectTransform& place = AddRect(column, "Reward").Stretch();
    RectTransform& row = AddRect(place, "Cards").SetSizeDelta({1000, 300}).SetAnchoredPosition({0, -330});
    UIBetterThanText& betterThan = AddBetterThanText(place);
    betterThan.Object().Rectangle()->SetAnchoredPosition({0, 200});
    return place.Object().AddComponent<UIDeathScreenReward>([&](UIDeathScreenReward& reward) {
        reward.cardsHolder = &row;
        reward.betterThan = &betterThan;
        reward.rewardItemBuilder = RewardCards();
    });
}

}  // namespace

void AddDeathScreen(SharedScreens& screens) {
    RectTransform& window = AddRect(screens.windows, "Death").Stretch();
    RectTransform& content = AddRect(window, "Content").Stretch();
    Image& shade = AddShade(content);
    RectTransform& column = AddSafeColumn(content);

    // On a taller screen the title leaves the upper edge, to stay near the panel.
    constexpr float kHeadHeight = 1000;
    RectTransform& head =
        AddRect(column, "Head").SetAnchors({0, 0.6f}, {1, 0.6f}).SetSizeDelta({0, kHeadHeight});
    head.SetAnchoredPosition({0, 268});
    // The title shows one of two words: CONTRACT or MISSION.
    RectTransform& title = AddRect(head, "Title").SetAnchors({0.5f, 1}).SetSizeDelta({1000, 124});
    title.SetAnchoredPosition({0, -210});
    Text& what = AddLabel(title, "", kBigText);
    SceneObject& contract = AddHeadline(title, LocalizedConstants::Contract, 62, kBigText).Object();
    SceneObject& mission = AddHeadline(title, kMission, 62, kBigText).Object();
    Text& failed = AddHeadline(head, kFailed, 330, kTitleText, Color::Hex(0xFF7A8E));
    Image& skull = AddIcon(head, "skull", 250, {0.5f, 1}, {0, -530});
    // The button restarts a contract, or leaves a mission.
    RectTransform& key = AddKeyPlace(column, "Restart", 420);
    RectTransform& seen = AddSeenPart(key);
    DrawKey(seen, kGreenKey);
    RectTransform& again = AddRect(seen, "Again").Stretch();
    AddKeyLabel(again, kRestart, kHeadText, "refresh");
    RectTransform& leave = AddRect(seen, "Leave").Stretch();
    AddKeyLabel(leave, kLeave, kHeadText, "exit");
    UIButton& restart = MakeButton(key, seen);

    UILastChancePopup& lastChance = AddLastChance(column);
    UIDeathScreenReward& reward = AddReward(column);
    window.Object().AddComponent<UIDeathScreen>([&](UIDeathScreen& screen) {
        screen.content = &content.Object();
        screen.shade = &shade;
        screen.contractText = &what;
        screen.failedText = &failed;
        screen.failedImage = &skull;
        screen.lastChanceObject = &lastChance;
        screen.deathScreenReward = &reward;
        screen.restartBtn = &restart;
        screen.enableIfMission = {&mission, &leave.Object()};
        screen.disableIfMission = {&contract, &again.Object()};
    });
}

}  // namespace game
