#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_events.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/events/battlepass/battle_pass_button.h"
#include "game/events/battlepass/battle_pass_screen.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/menu/event_button.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_menu.h"
#include "game/events/quests/quest_button.h"
#include "game/events/quests/quests_window.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_windows.h"
#include "game/level/flow/revive_popup.h"
#include "game/menu/advert_screen.h"
#include "game/menu/feature_buttons.h"
#include "game/menu/shop_button.h"
#include "game/modes/heaps/reward_heap.h"
#include "game/offers/shop_window.h"
#include "game/road/progression/mission_flow.h"
#include "game/screens/results/death_screen.h"
#include "game/screens/results/event_death_screen.h"
#include "game/screens/results/last_chance_popup.h"
#include "game/widgets/blocker.h"
#include "game/widgets/world/bubble.h"
#include "reported_game.h"
#include "support/begun_contract.h"

using namespace game;

namespace {

// What a player does with taps and the stick. Each story begins at a certain contract. `Some` is no story:
// its events come to some players only.
enum class Story { FirstDays, Quest, Mission, TowerSeen, TowerClimbed, IceBase, Some };

constexpr const char* kContext =
    "event_number event_name level level_description days gems tokens shards skin tower battle_pass_level "
    "death";
constexpr const char* kMission = "hero difficulty mission_index pack_index level_index is_tutorial";
constexpr const char* kAnything = nullptr;

struct CatalogueEvent {
    Story story;         // the first story that causes the event
    const char* name;    // with a last underscore, only the beginning of the name
    const char* values;  // n a number, t a text
    const char* keys;    // the keys in the text, if that is a JSON document
};
// Every event once, in the order in which the stories cause them for the first time.
constexpr CatalogueEvent kCatalogue[]{
    {Story::FirstDays, "skin_collection", "t", ""},
    {Story::FirstDays, "step game_loaded", "tt", ""},
    {Story::FirstDays, "step player_moved", "tt", ""},
    {Story::FirstDays, "step enemy_", "tt", ""},
    {Story::FirstDays, "step elevator_risen", "tt", ""},
    {Story::FirstDays, "step boss_killed", "tt", ""},
    {Story::FirstDays, "step rateus_ended", "tt", ""},
    {Story::FirstDays, "step tutor_next_press", "tt", ""},
    {Story::FirstDays, "step tapped_to_start", "tt", ""},
    {Story::FirstDays, "shop_closed", "tt", kAnything},
    {Story::FirstDays, "buy_", "", ""},
    {Story::FirstDays, "step shopitem_picked", "tt", ""},
    {Story::FirstDays, "step shop_closed", "tt", ""},
    {Story::FirstDays, "tokens_income", "nnt", ""},
    {Story::FirstDays, "hero_choose_menu", "", ""},
    {Story::FirstDays, "boss_reward_choice", "t", kAnything},
    {Story::FirstDays, "step boss_continue_press", "tt", ""},
    {Story::FirstDays, "step contract_next_press", "tt", ""},
    {Story::FirstDays, "hero_info_menu", "", ""},
    {Story::FirstDays, "tokens_outcome", "nnt", ""},
    {Story::FirstDays, "skin_upgrade", "ntt", ""},
    {Story::FirstDays, "skin_changed", "nntt", ""},
    {Story::FirstDays, "skin_unlocked", "ntt", "skin source p_real p_shown"},
    {Story::Quest, "stars_income", "nnt", ""},
    {Story::Quest, "quest_completed", "t", "Name Complexity"},
    {Story::Quest, "window_shown", "t", "Name"},
    {Story::Mission, "mission_enter", "t", "mission_type hero difficulty"},
    {Story::Mission, "mission_level_start", "t", kMission},
    {Story::Mission, "mission_level_complete", "t", kMission},
    {Story::Mission, "mission_revive", "t", kMission},
    {Story::Mission, "mission_complete", "t", kMission},
    {Story::Mission, "mission_dropout", "t", "source hero difficulty"},
    {Story::Mission, "missions_timer_reset", "n", ""},
    {Story::TowerSeen, "tower_event_onboarding_clicked", "ntt", kContext},
    {Story::TowerSeen, "tower_event_started", "ntt", kContext},
    {Story::TowerSeen, "tower_event_onboarding_backed", "nnt", ""},
    {Story::TowerClimbed, "tower_event_onboarding_play", "nnt", ""},
    {Story::TowerClimbed, "tower_level_started", "nntt", kContext},
    {Story::TowerClimbed, "tower_event_revive_shown", "nntt", kContext},
    {Story::TowerClimbed, "player_died", "t", "type event_number tower level days number"},
    {Story::TowerClimbed, "tower_event_revive_result", "nntt", kContext},
    {Story::TowerClimbed, "tower_level_failed", "nntt", kContext},
    {Story::TowerClimbed, "tower_level_completed", "nntt", kContext},
    {Story::TowerClimbed, "battle_pass_level_increment", "ntt", kContext},
    {Story::TowerClimbed, "tower_event_heap_shown", "tt", kContext},
    {Story::TowerClimbed, "tower_event_heap_claimed", "nntt", kContext},
    {Story::TowerClimbed, "battle_pass_open", "tt", kContext},
    {Story::TowerClimbed, "event_shop_open", "tt", kContext},
    {Story::TowerClimbed, "tower_event_ended", "ntt", kContext},
    {Story::IceBase, "shards_income", "nnt", ""},
    {Story::IceBase, "chest_skipped", "", ""},
    {Story::IceBase, "chest_summary_claim_started", "n", ""},
    {Story::Some, "shards_outcome", "nnt", ""},  // to who has enough of them for their hero
};

class Playthrough : public Reported<BegunContract>, public testing::WithParamInterface<Story> {
protected:
    Playthrough() { Random::Seed(1); }
    ~Playthrough() override { IceBaseEventFlow::iceBaseFlowPack = nullptr; }

    // --- the player's days
    void PlayStory();
    void FirstDays();
    void FinishQuest();
    void GoOnMissions();
    void LookAtTheTower();
    void ClimbTheTower();
    void VisitTheIceBase();

    void StartLate(int contract) {
        KeyValueStore& saved = KeyValueStore::Shared();
        saved.Set("G_Current_Pack", contract);
        saved.Set("G_Current_Level", 0);
        saved.Set("T_IsViewedMissionsMenu", 1);
        Start();
    }

    // Ends the story if the player does not get on.
    void Require(const std::string& what, bool holds) {
        if (holds) return;
        std::string place = Level();
        for (const auto& [type, window] : UISystem::instance->Windows())
            if (window->IsOpened()) place += ", " + window->Object().Name();
        throw Error("no " + what + " in " + place);
    }

    template <typename Condition>
    void Await(const std::string& what, Condition condition) {
        Require(what, PassUntil(condition));
    }

    // --- taps
    // Waits until the button that `find` returns can be tapped, and taps it.
    template <typename Find>
    void Press(const char* what, Find find) {
        const bool tapped = std::exchange(tapsTheWayOn, false);
        Require(what, PassUntil([&] {
                    const UIButton* key = find();
                    return key && !UIBlocker::IsBlocking() && key->CanBeClicked();
                }));
        Pass(0.7f);
        if (const UIButton* key = find()) Tap(key->Object());
        tapsTheWayOn = tapped;
    }
    template <typename Window>
    static bool Shows() {
        return UISystem::instance && UISystem::Has(typeid(Window)) && UISystem::IsOpened<Window>() &&
               !UISystem::IsAnimating<Window>();
    }
    // Presses a button of a window.
    template <typename Window, typename Find>
    void PressIn(const char* what, Find find) {
        Press(what, [&]() -> const UIButton* {
            return Shows<Window>() ? std::invoke(find, UISystem::Get<Window>()).Get() : nullptr;
        });
    }
    // Presses a button that stands somewhere in the menu.
    template <typename Part>
    void PressInMenu(const char* what, Ref<UIButton> Part::* button) {
        Press(what, [&]() -> const UIButton* {
            if (!Shows<UIMainMenu>()) return nullptr;
            for (const Part* part : Game().FindAll<Part>())
                if ((part->*button)->CanBeClicked()) return (part->*button).Get();
            return nullptr;
        });
    }
    // Watches the advert to its end; otherwise it brings nothing.
    void WatchAdvert() {
        tapsTheWayOn = false;
        const AdvertScreen* advert = nullptr;
        Await("advert", [&] { return (advert = Game().FindFirst<AdvertScreen>()) != nullptr; });
        Pass(advert->duration + 1);
        tapsTheWayOn = true;
    }
    void WaitForMenu() {
        constexpr int kQuiet = 270;  // ticks in which nothing opens by itself
        int quiet = 0;
        Await("menu", [&] {
            quiet = InLevel() && Shows<UIMainMenu>() && !UIBlocker::IsBlocking() ? quiet + 1 : 0;
            return quiet >= kQuiet;
        });
    }

    // --- in a level
    void Win() { Require("way out", PlayLevel()); }
    // The hero walks up to a guard, whose first blow kills him.
    void Die() {
        constexpr float kNear = 4;  // metres
        Await("death", [&] {
            if (!InLevel() || PassMenuAndShop()) return false;
            PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
            if (hero.Dead()) return true;
            bool walledIn = false;
            EnemyFSM* guard = EnemyCollection::instance->GetNearestWithoutOcclusion(HeroPlace(), walledIn);
            SteerTowards(guard ? guard->Position() : NextGoal());
            if (Playing() && guard && !walledIn && glm::distance(guard->Position(), HeroPlace()) < kNear)
                hero.GetHit(HitType::Melee, guard, 1000, kZero);
            return false;
        });
        LetGo();
    }
    // Buys the first card that the player can pay for.
    void BuyInShop() {
        const auto offer = []() -> const UIButton* {
            const UIProposalScreen* shop = UIProposalScreen::instance.Get();
            if (!shop || !shop->baseObject->ActiveSelf()) return nullptr;
            for (const Ref<ProposalSlot>& slot : shop->slots) {
                const AdaptiveButton& price = *slot->adaptiveButton;
                const bool isPaid = price.moneyButtonVisuals->ActiveInHierarchy();
                if (isPaid && price.moneyButtonBG->color == price.available.key.top)
                    return price.costButton.Get();
            }
            return nullptr;
        };
        Press("a card of the shop", offer);
        Pass(2);
    }
    void EnterMission(size_t slot) {
        WaitForMenu();
        PressInMenu<UIMissionsButton>("missions", &UIMissionsButton::button);
        const auto card = [=](const UIMissionsMenu& menu) {
            return menu.missionsTransforms[slot]->Object().GetComponentInChildren<UIMission>();
        };
        PressIn<UIMissionsMenu>("cover",
                                [&](const UIMissionsMenu& menu) { return card(menu)->cover.button; });
        PressIn<UIMissionsMenu>("card", [&](const UIMissionsMenu& menu) { return card(menu)->button; });
        const Ref<LevelFlowController> home = LevelFlowController::instance;
        PressIn<UIMissionsMenu>("start", [&](const UIMissionsMenu& menu) {
            return menu.missionPopupsByDifficulty[slot].Popup->startButton;
        });
        Await("mission", [&] { return !home && InLevel(); });
    }

    // --- in the tower
    static bool InHub() { return InLevel() && tower::TowerController::instance; }
    void FollowTheInvitation() {
        knowsTheEvents = false;
        StartLate(12);
        Await("invitation", [] { return Shows<UITeslaEventLaunchScreen>(); });
        PressIn<UITeslaEventLaunchScreen>("launch", &UITeslaEventLaunchScreen::launchButton);
        Await("hub", [] { return InHub(); });
    }
    void EnterFloor() {
        const auto sign = [this]() -> const UIButton* {
            if (!InHub() || !Shows<UIMainMenu>()) return nullptr;
            for (const tower::UICellOverhead* floor : Game().FindAll<tower::UICellOverhead>())
                if (floor->playButton->CanBeClicked()) return floor->playButton.Get();
            return nullptr;
        };
        Await("open floor", sign);  // what the last floor brought comes first
        Press("floor", sign);
        Await("level", [] { return InLevel() && !InHub(); });
    }
    void TakeHeap() {
        const RewardHeap& heap = *Game().FindFirst<RewardHeap>();
        const Vec3 place = heap.Object().Position();
        Await("heap", [&] {
            if (PassMenuAndShop()) return false;
            SteerTowards(place);
            if (Playing()) PlayerTargetUnit::instance->DisableTargeting();  // guards let him pass
            return glm::distance(HeroPlace(), place) < heap.activationRange;
        });
        LetGo();
        Press("heap", [this]() -> const UIButton* {
            for (const UIBubble* bubble : Game().FindAll<UIBubble>())
                for (const Ref<UIButton>& button : bubble->buttons)
                    if (button->CanBeClicked()) return button.Get();
            return nullptr;
        });
        if (Game().FindFirst<AdvertScreen>()) WatchAdvert();
    }

    void CompareWithTheCatalogue();
};

std::string Shape(const nlohmann::json& values) {
    std::string shape;
    for (const auto& value : values) shape += value.is_number() ? 'n' : 't';
    return shape;
}
std::string Keys(const nlohmann::json& values) {
    std::string keys;
    for (const auto& value : values) {
        if (!value.is_string() || !value.get<std::string>().starts_with("{")) continue;
        const auto document = nlohmann::ordered_json::parse(value.get<std::string>());
        for (const auto& [key, part] : document.items()) keys += (keys.empty() ? "" : " ") + key;
    }
    return keys;
}

// Steps of the tutorial are reported through a call of the publisher's, with their level in the text.
std::string NameOf(const std::string& report, const nlohmann::json& values) {
    if (report != "trackTutorialStep") return report;
    const std::string step = values[1];  // "lvl_4_shop_closed"
    return "step " + step.substr(step.find('_', sizeof "lvl_") + 1);
}

const CatalogueEvent* FindEvent(const std::string& name) {
    const auto found = std::ranges::find_if(kCatalogue, [&](const CatalogueEvent& one) {
        const std::string_view known = one.name;
        return known.ends_with('_') ? name.starts_with(known) : name == known;
    });
    return found == std::end(kCatalogue) ? nullptr : found;
}

void Playthrough::CompareWithTheCatalogue() {
    std::vector<std::string> order, expected;
    for (const Event& event : TakeReports()) {
        const std::string name = NameOf(event.name, event.values);
        const CatalogueEvent* known = FindEvent(name);
        if (!known && !event.isNamed) continue;
        ASSERT_TRUE(known) << name;
        // In the tower, a report of a change in the wallet also says where it happened.
        const bool saysWhere = Keys(event.values) == kContext;
        const bool isOfWallet = event.name.ends_with("come") && saysWhere;
        EXPECT_EQ(Shape(event.values), known->values + std::string(isOfWallet ? "t" : "")) << event.name;
        if (known->keys && !isOfWallet) EXPECT_EQ(Keys(event.values), known->keys) << event.name;
        if (known->story == GetParam() && !std::ranges::count(order, known->name))
            order.push_back(known->name);
    }
    for (const CatalogueEvent& one : kCatalogue)
        if (one.story == GetParam()) expected.push_back(one.name);
    EXPECT_EQ(order, expected);
}

// --- the stories

// The tutorial, a shop, a death, chests of bosses and the player's heroes.
void Playthrough::FirstDays() {
    End();
    Start();
    Await("level", [] { return InLevel(); });
    while (!LevelManager::instance->IsShop()) Win();
    BuyInShop();
    Win();
    Die();
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    Await("new beginning", [&] { return !lost && InLevel(); });
    while (CoreLoopFlowState::instance->CurrentPackIndex.Value() < 3) PlayLevel();
}

void Playthrough::FinishQuest() {
    StartLate(3);
    WaitForMenu();
    const auto hasQuest = [] {
        return std::ranges::any_of(QuestsState::instance->CurrentQuests,
                                   [](const auto& quest) { return quest.IsCompleted.Value(); });
    };
    const auto list = [this]() -> const UIButton* {
        const UIQuestButton* button = Game().FindFirst<UIQuestButton>();
        return button ? button->GetComponent<UIButton>() : nullptr;
    };
    while (!hasQuest()) Win();
    constexpr float kLook = 5;  // seconds; some levels begin without buttons
    while (!PassUntil([&] { return list() != nullptr; }, kLook)) Win();
    Press("quests", list);
    PressIn<UIQuests>("close", &UIQuests::closeButton);
}

// The player dies in one mission, goes on and wins it. He leaves another one, and comes back when its day is
// over.
void Playthrough::GoOnMissions() {
    KeyValueStore& saved = KeyValueStore::Shared();
    saved.Set("G_Outfit_outfit_agirl", 1);
    saved.Set("outfit_default_stars", 10);
    saved.Set("m_packs_completed_Stealth", 1);
    StartLate(13);
    EnterMission(0);
    Win();
    Die();
    const Ref<LevelFlowController> lost = LevelFlowController::instance;
    PressIn<UIDeathScreen>("go on",
                           [](const UIDeathScreen& screen) { return screen.lastChanceObject->reviveButton; });
    WatchAdvert();
    Await("second try", [&] { return !lost && InLevel(); });
    Win();
    Require("way home", !MissionFlow::IsAtMissions());
    EnterMission(1);
    MoveClock(std::chrono::minutes(RemoteConfigInitter::MissionsResetTimerMinutes() + 60));
    KillAndStart();
    WaitForMenu();
}

void Playthrough::LookAtTheTower() {
    FollowTheInvitation();
    PressInMenu<UIEventButton>("exit", &UIEventButton::exitButton);
    Await("level", [] { return InLevel() && !InHub(); });
}

void Playthrough::ClimbTheTower() {
    FollowTheInvitation();
    EnterFloor();
    Die();
    PressIn<UIRevivePopup>("no", &UIRevivePopup::closeButton);
    PressIn<UIEventDeathScreen>("exit", &UIEventDeathScreen::exitButton);
    Await("hub", [] { return InHub(); });
    while (TeslaFlowState::instance->CurrentPackIndex.Value() == 0) {
        EnterFloor();
        if (Game().FindFirst<RewardHeap>()) TakeHeap();
        Require("way out", WalkToTheExit());
        Await("hub", [] { return InHub(); });
        WaitForMenu();
    }
    PressInMenu<UIBattlePassButton>("battle pass", &UIBattlePassButton::button);
    PressIn<UIBattlePassScreen>("back", &UIBattlePassScreen::backButton);
    PressInMenu<UIPurchasesShopButton>("shop", &UIPurchasesShopButton::button);
    PressIn<UIShop>("back", &UIShop::backButton);
    WaitForMenu();
    EventControllerHub::Get(EventType::Tesla).SetTimerRemaining(std::chrono::seconds(1));
    Pass(3);
}

void Playthrough::VisitTheIceBase() {
    static const IceBaseFlowPack chain = IceBaseFlowPack::Read(
        R"({"chests": [{"level": 0, "chest": 0}], "chains": [{"levels": [{"scene": "ice_base/guards_1"}]}]})",
        "test");
    IceBaseEventFlow::SetPack(chain);
    StartLate(12);
    WaitForMenu();
    tapsTheWayOn = false;
    Press("ice base", [this]() -> const UIButton* {
        for (const UIEventButton* event : Game().FindAll<UIEventButton>())
            if (event->eventType == EventType::IceBase) return event->enabledButton.Get();
        return nullptr;
    });
    PressIn<UIIceBaseScreen>("play", [](const UIIceBaseScreen& screen) {
        const UIIceBaseScreenButtons& keys = *screen.Buttons;
        return keys.mainCanvasGroup->alpha < 1 ? Ref<UIButton>() : keys.playButton;
    });
    Await("frozen level", [] { return InLevel() && CurrentFlow() == LevelFlowType::EventIceBase; });
    tapsTheWayOn = true;
    Win();
    Await("way home", [] { return InLevel() && CurrentFlow() == LevelFlowType::Core; });
    WaitForMenu();
}

void Playthrough::PlayStory() {
    constexpr std::array kStories{&Playthrough::FirstDays,     &Playthrough::FinishQuest,
                                  &Playthrough::GoOnMissions,  &Playthrough::LookAtTheTower,
                                  &Playthrough::ClimbTheTower, &Playthrough::VisitTheIceBase};
    (this->*kStories.at(static_cast<size_t>(GetParam())))();
}

}  // namespace

TEST_P(Playthrough, LeavesEachEventOfTheCatalogueInItsOrder) {
    PlayStory();
    CompareWithTheCatalogue();
}

INSTANTIATE_TEST_SUITE_P(Stories, Playthrough,
                         testing::Values(Story::FirstDays, Story::Quest, Story::Mission, Story::TowerSeen,
                                         Story::TowerClimbed, Story::IceBase),
                         [](const auto& info) { return engine::NameOf(info.param); });
