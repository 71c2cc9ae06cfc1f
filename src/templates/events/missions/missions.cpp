#include "templates/events/missions/missions.h"

#include "game/core/save/states_flow.h"
#include "game/core/text/localization_extentions.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/economy_assets.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/missions/missions_menu.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/stealth_mode.h"
#include "game/modes/sniper/game_mode_sniper.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/screens/rewards/hero_reward_items.h"
#include "game/widgets/figure_window.h"
#include "templates/screens/rewards/chest_models.h"
#include "templates/screens/rewards/reward_cards.h"
#include "templates/screens/rewards/reward_screen_parts.h"
#include "templates/widgets/figure_windows.h"
#include "templates/widgets/notificator.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kTitle{"loc_missions_title", "MISSIONS"};
const LocalizedString kNone{"loc_missions_none", "ALL DONE!\nNEW MISSIONS ARE ON THEIR WAY"};
const LocalizedString kNewIn{"loc_quest_new_in", "NEW ONES IN"};
const LocalizedString kPresent{"loc_missions_present", "TAP FOR A PRESENT!"};

constexpr float kCardWidth = 960;
constexpr float kCardHeight = 0.19f, kCardStep = 0.205f, kTopCard = 0.68f;  // of the screen's height
constexpr float kHero = 320;

// The colours by which a mission's card and page show its difficulty.
struct DifficultyLook {
    MissionDifficulty difficulty;
    KeyLook ground;
};
constexpr DifficultyLook kDifficulties[] = {
    {MissionDifficulty::Easy, {Color::Hex(0x6FD36A), Color::Hex(0x2B9A63), Color::Hex(0x14603F)}},
    {MissionDifficulty::Medium, {Color::Hex(0xFFC24A), Color::Hex(0xE8862A), Color::Hex(0x8E4B0C)}},
    {MissionDifficulty::Hard, {Color::Hex(0xFF7A8E), Color::Hex(0xC92F5C), Color::Hex(0x74102E)}},
};

// The colour of a locked mission, almost grey.
Color Faded(const Color& color) {
    const float grey = color.r * 0.3f + color.g * 0.59f + color.b * 0.11f;
    return Lerp(color, Color{grey * 0.85f, grey * 0.92f, grey * 1.15f}, 0.85f);
}
KeyLook Faded(const KeyLook& look) { return {Faded(look.top), Faded(look.below), Faded(look.lip)}; }

Image& AddGround(RectTransform& place, const KeyLook& look) {
    return place.Object().AddComponent<Image>([&](Image& image) {
        image.color = look.top;
        image.style = {.radius = 44,
                       .below = look.below,
                       .outline = 8,
                       .outlineColor = kInk,
                       .lip = 14,
                       .lipColor = look.lip,
                       .shadow = 18,
                       .shadowOffset = {0, -12}};
    });
}

// --- a mission's card

UIMission::Cover AddCover(RectTransform& card) {
    RectTransform& place = AddRect(card, "Cover").Stretch();
    RectTransform& seen = AddSeenPart(place);
    Image& wrap = AddGround(AddRect(seen, "Wrap").Stretch(), {kWhite, kWhite, Color::Hex(0xB8640F)});
    AddIcon(seen, "token", 190, Vec2(0.5f), {0, 30});
    RectTransform& words = AddRect(seen, "Words").SetAnchors({0, 0}, {1, 0}).SetSizeDelta({-60, 70});
    AddLabel(words.SetAnchoredPosition({0, 62}), kPresent, kBodyText);
    return {.button = &MakeButton(place, seen),
            .cover = &place.Object(),
            .image = &wrap,
            .secondColor = Color::Hex(0xFFF0B8)};
}

void BuildCard(SceneObject& object, const DifficultyLook& look) {
    RectTransform& card = object.AddComponent<RectTransform>().Stretch();
    RectTransform& place = AddRect(card, "Button").Stretch();
    RectTransform& seen = AddSeenPart(place);
    Image& ground = AddGround(AddRect(seen, "Ground").Stretch(), look.ground);
    AddIcon(seen, "glow", kHero * 1.15f, {0, 0.5f}, {190, 6}, kWhite.WithAlpha(0.55f));
    Image& hero = AddIcon(seen, "person", kHero, {0, 0.5f}, {190, 8});
    RectTransform& text = AddRect(seen, "Text").Stretch(360, 40, 30, 40);
    RectTransform& mode = AddRect(text, "Mode").SetAnchors({0, 0.58f}, {1, 1}).SetSizeDelta({0, 0});
    Text& modeText = AddLabel(mode, "", kHeadText);
    RectTransform& foot = AddRect(text, "Foot").SetAnchors({0, 0.28f}, {1, 0.58f}).SetSizeDelta({0, 0});
    Image& modeImage = AddIcon(foot, "mission", 90, {0.14f, 0.5f});
    AddLabel(AddRect(foot, "Difficulty").SetAnchors({0.26f, 0}, {0.8f, 1}).SetSizeDelta({0, 0}),
             LocalizationExtentions::Localized(look.difficulty), kBodyText);
    // On the hero's picture, since it is he who needs this level.
    RectTransform& heroLevel = AddRect(seen, "Hero's level").SetAnchors({0, 0}).SetSizeDelta({300, 80});
    Text& level = AddLabel(heroLevel.SetAnchoredPosition({190, 62}), "", kHeadText, kSunny);

    RectTransform& normal = AddRect(foot, "Go").SetAnchors({1, 0.5f}).SetSizeDelta({120, 110});
    AddIcon(normal.SetAnchoredPosition({-76, 0}), "play", 80);
    RectTransform& locked = AddRect(foot, "Closed").SetAnchors({1, 0.5f}).SetSizeDelta({120, 110});
    AddIcon(locked.SetAnchoredPosition({-76, 0}), "lock", 84);
    UIButton& button = MakeButton(place, seen);
    button.soundType = UIButton::SoundType::None;
    const UIMission::Cover cover = AddCover(card);
    // The buttons stay bright, since they are disabled only while the cards appear and disappear.
    button.disabledTint = cover.button->disabledTint = kWhite;
    UIMission& mission = object.AddComponent<UIMission>([&](UIMission& part) {
        part.cover = cover;
        part.button = &button;
        part.ground = &ground;
        part.openGround = part.lockedGround = {ground.color, ground.style};
        const KeyLook faded = Faded(look.ground);
        part.lockedGround.color = faded.top;
        part.lockedGround.style.below = faded.below;
        part.lockedGround.style.lipColor = faded.lip;
        part.modeImage = &modeImage;
        part.heroImage = &hero;
        part.modeText = &modeText;
        part.lvlText = &level;
        part.levelBackGround = &heroLevel.Object();
        part.normalObjectsNode = &normal.Object();
        part.lockedObjectsNode = &locked.Object();
    });
    button.Clicked.Add<&UIMission::OnClick>(&mission);
    cover.button->Clicked.Add<&UIMission::HideCover>(&mission);
}

const Template kCards[] = {
    {"Easy mission", [](SceneObject& card) { BuildCard(card, kDifficulties[0]); }},
    {"Medium mission", [](SceneObject& card) { BuildCard(card, kDifficulties[1]); }},
    {"Hard mission", [](SceneObject& card) { BuildCard(card, kDifficulties[2]); }},
};

// --- the page of a mission

// The card of a hero, with the player's chance to win him.
const Template& HeroWithChance() {
    static const Template card{"Hero with chance", [](SceneObject& object) {
                                   static const UIRewardItemBuilder cards = RewardCards();
                                   cards.FindUIRewardByType(RewardType::Hero).build(object);
                                   UIHeroRewardItem& hero = *object.GetComponent<UIHeroRewardItem>();
                                   RectTransform& foot =
                                       AddRect(*object.Rectangle(), "Chance").SetAnchors({0.5f, 0});
                                   foot.SetSizeDelta({300, 110}).SetAnchoredPosition({0, 40});
                                   hero.percentsText = &AddLabel(foot, "", kBigText, kSunny);
                               }};
    return card;
}
UIRewardItemBuilder MissionCards() {
    UIRewardItemBuilder cards = RewardCards();
    cards.prefabItems.insert(cards.prefabItems.begin(), {RewardType::Hero, &HeroWithChance()});
    return cards;
}

UIMissionCase& AddCase(RectTransform& place, const Template& model) {
    UIFigureWindow& window = AddFigureWindow(place, {.eye = {0, 2.6f, -6.6f}, .target = {0, 0.95f, 0}});
    auto* chest = Instantiate(model, window.stage.Get()).GetComponent<UIRewardChestVisual>();
    chest->window = &window;
    return place.Object().AddComponent<UIMissionCase>([&](UIMissionCase& part) { part.chest = chest; });
}

UIMissionPopup& AddMissionPopup(RectTransform& window, size_t chest) {
    const DifficultyLook& look = kDifficulties[chest];
    RectTransform& page = AddRect(window, "Mission").Stretch();
    RectTransform& panel = AddRect(page, "Panel").SetSizeDelta({980, 1360}).SetAnchoredPosition({0, -30});
    AddGround(panel, look.ground);
    RectTransform& title = AddRect(panel, "Title").SetAnchors({0, 1}, {1, 1}).SetSizeDelta({-120, 130});
    Text& mode = AddLabel(title.SetAnchoredPosition({0, -90}), "", kBigText);
    RectTransform& difficulty = AddRect(panel, "Difficulty").SetAnchors({0.5f, 1}).SetSizeDelta({600, 60});
    AddLabel(difficulty.SetAnchoredPosition({0, -180}), LocalizationExtentions::Localized(look.difficulty),
             kBodyText, kSunny);
    RectTransform& stage = AddRect(panel, "Chest").SetSizeDelta({780, 620}).SetAnchoredPosition({0, 150});
    UIMissionCase& missionCase = AddCase(stage, ChestModels()[chest]);
    RectTransform& rewards = AddRow(AddRect(panel, "Rewards").SetSizeDelta({900, 330}));
    // So small that the rays behind the rewards stay on the panel.
    rewards.SetAnchoredPosition({0, -270}).Object().SetLocalScale(0.85f);
    CanvasGroup& group = rewards.Object().AddComponent<CanvasGroup>();
    RectTransform& keys = AddRow(AddRect(panel, "Keys").SetAnchors({0, 0}, {1, 0}).SetSizeDelta({-80, 170}));
    keys.SetAnchoredPosition({0, 130});
    UIButton& cancel = AddButton(AddPlace(keys, "Cancel", {220, 160}), {.icon = "back", .look = kBlueKey});
    UIButton& start = AddButton(AddPlace(keys, "Start", {600, 160}),
                                {.label = LocalizedConstants::Play, .look = kGreenKey, .textSize = kBigText});
    for (UIButton* key : {&cancel, &start}) {
        key->soundType = UIButton::SoundType::None;
        key->disabledTint = kWhite;
    }
    UIMissionPopup& popup = page.Object().AddComponent<UIMissionPopup>([&](UIMissionPopup& part) {
        const auto [lowest, highest] = MissionChances().at(chest);
        part.fakeChanceRange = {lowest, highest};
        part.startButton = &start;
        part.cancelButton = &cancel;
        part.missionCase = &missionCase;
        part.popupTransform = &panel;
        part.rewardParentTransform = &rewards;
        part.rewardCanvasGroup = &group;
        part.modeTitle = &mode;
        part.rewardItemBuilder = MissionCards();
    });
    start.Clicked.Add<&UIMissionPopup::OnStartClicked>(&popup);
    cancel.Clicked.Add<&UIMissionPopup::OnBackClicked>(&popup);
    return popup;
}

UIMissionMenuTimer& AddTimeLeft(RectTransform& column) {
    RectTransform& place = AddRect(column, "Time").SetAnchors({0.5f, 1}).SetSizeDelta({700, 70});
    place.SetAnchoredPosition({0, -370});
    Text& left = AddCountdown(place, kNewIn);
    return place.Object().AddComponent<UIMissionMenuTimer>(
        [&](UIMissionMenuTimer& timer) { timer.timerText = &left; });
}

void AddMissionsMenu(SharedScreens& screens) {
    const auto [window, column] = AddScreen(screens.windows, "Missions");
    AddBackdrop(window);
    RectTransform& title = AddRect(column, "Title").SetAnchors({0.5f, 1}).SetSizeDelta({900, 140});
    AddLabel(title.SetAnchoredPosition({0, -270}), kTitle, kTitleText);
    UIMissionMenuTimer& timer = AddTimeLeft(column);
    std::vector<Ref<RectTransform>> places;
    for (int slot = 0; slot < MissionsManagerState::kMissions; ++slot) {
        const float middle = kTopCard - static_cast<float>(slot) * kCardStep;
        places.push_back(&AddRect(column, "Place")
                              .SetAnchors({0.5f, middle - kCardHeight / 2}, {0.5f, middle + kCardHeight / 2})
                              .SetSizeDelta({kCardWidth, 0}));
    }
    RectTransform& none = AddRect(column, "None").SetSizeDelta({1000, 200});
    AddIcon(none, "glow", 700, {0.5f, 1}, {0, 220}, kSunny.WithAlpha(0.5f));
    AddIcon(none, "trophy", 340, {0.5f, 1}, {0, 220});
    AddLabel(none, kNone, kHeadText);
    UIButton& back = AddBackButton(column);
    back.soundType = UIButton::SoundType::None;

    window.Object().AddComponent<UIMissionsMenu>([&](UIMissionsMenu& menu) {
        for (size_t i = 0; i < std::size(kDifficulties); ++i) {
            const DifficultyLook& look = kDifficulties[i];
            menu.missionPrefabsByDifficulty.push_back({look.difficulty, &kCards[i]});
            menu.missionPopupsByDifficulty.push_back({look.difficulty, &AddMissionPopup(window, i)});
        }
        menu.timer = &timer;
        menu.missionsTransforms = std::move(places);
        menu.titleTransform = &title.Object();
        menu.backButton = &back;
        menu.noMissionsText = &none.Object();
        menu.popUpNotificator = &AddNotificator(window);
    });
}

}  // namespace

void AddMissions(SharedScreens& screens) {
    screens.services.AddComponent<MissionsManager>(
        [](MissionsManager& manager) { manager.heroPool = &EconomyAssets::Shared().heroPool; });
    screens.services.AddComponent<MissionsMenuController>();
    AddMissionsMenu(screens);
}

void SetUpMissionModes(GameModeController& controller) {
    if (CurrentFlow() != LevelFlowType::Missions) return;  // other levels use the same modes
    for (const auto& mode : controller.gameModes) {
        const auto setUp = [](auto* played) {
            if (!played) return;
            played->finishMission = &MissionsManager::FinishMission;
            played->showMissions = &MissionsMenuController::ShowCompletedMission;
        };
        setUp(dynamic_cast<GameModeStealth*>(mode.get()));
        setUp(dynamic_cast<GameModeSniper*>(mode.get()));
    }
}

}  // namespace game
