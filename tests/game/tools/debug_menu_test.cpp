#include "game/tools/debug/debug_menu.h"

#include <gmock/gmock.h>

#include "game/character/player_stats_handler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/events/quests/quest_manager.h"
#include "game/modes/survival/experience_controller.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_weapon.h"
#include "game/tools/debug/enemy_spawner.h"
#include "game/tools/debug/log_view.h"
#include "support/played_game.h"
#include "templates/tools/debug/debug_enemies.h"

using namespace game;
using Builder = UIDebugConstructorExtensions;

namespace {

class DebugMenu : public PlayedGame {
protected:
    ~DebugMenu() override { UIDebugMenu::staysActive = false; }
    void Begin(bool debug = true) {
        Start("first_steps_2");
        UIDebugMenu::staysActive = debug;
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        Pass(0.2f);
    }
    void PressKey(const char* key) {
        Input::PressKey(key);
        Game().Tick();
        Input::ReleaseKey(key);
        Game().Tick();
    }
    static UIDebugMenu& Menu() { return *UIDebugMenu::instance; }
    static int Standing() {
        int living = 0;
        for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) living += enemy && !enemy->Died();
        return living;
    }
    template <typename T>
    T* FindNamed(const std::string& label) {
        for (T* widget : Game().FindAll<T>(true))
            if (widget->buttonName->text == label) return widget;
        return nullptr;
    }
};

}  // namespace

enum class Fruit { Apple = 3, Pear = 7 };

namespace {
[[gnu::noinline]] void FailWhereOnlyThisFileSees() {
    Log::Error("lost");
    Log::Info("");  // keeps the call above from being a tail call, which would hide this function
}
}  // namespace

TEST(DebugNumbers, ShowAsMuchAsTheFieldHasRoomFor) {
    using Number = UIDebugNumberWidget;
    EXPECT_EQ(Number::ShortText(123456, true), "1234");
    EXPECT_EQ(Number::ShortText(12.3456, false), "12.34");
    EXPECT_EQ(Number::ShortText(12345.5, false), "1234");
    EXPECT_EQ(Number::ShortText(0.5, false), "0.5");
}

TEST_F(DebugMenu, IsOffInAPlayersGame) {
    Begin(false);
    PressKey("F1");
    EXPECT_FALSE(UIDebugMenu::instance);
    EXPECT_EQ(UIDebugMenu::GetPageGroup(0), nullptr);
    EXPECT_EQ(Builder::AddButtonWidget(nullptr, "NOTHING", [] {}), nullptr);
}

// A player who steers can tap something with another finger.
TEST_F(DebugMenu, LeavesTheTouchesAsTheyAreWhileItIsOff) {
    Begin(false);
    Steer(kForward);
    Input::Press(2, {0.9f, 0.1f});
    Game().Tick(3);
    EXPECT_EQ(Input::Touches().size(), 2u);
}

TEST_F(DebugMenu, KeysChangeTheHero) {
    Begin();
    const auto weapon = [] { return PlayerInventory::instance->CurrentWeapon()->Id(); };
    PressKey("X");
    const std::string first = weapon();
    PressKey("X");
    EXPECT_NE(weapon(), first);
    PressKey("Z");
    EXPECT_EQ(weapon(), first);

    const PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
    PressKey("F");
    PressKey("V");
    EXPECT_EQ(hero.Health(), hero.HealthMax());
    EXPECT_EQ(FindNamed<UIDebugToggleWidget>("GODMODE")->Data(), 1);
    PressKey("F");
    PressKey("V");
    EXPECT_LT(hero.Health(), hero.HealthMax());
}

TEST_F(DebugMenu, AKeyBringsExperienceAmongZombies) {
    Begin();
    Game().LoadScene("zombies/car_park");
    Game().Tick();
    ASSERT_TRUE(SteerIntoPlay());
    const ExperienceController& experience = *Game().FindFirst<ExperienceController>();
    PressKey("G");
    EXPECT_GT(experience.CurrentLevel(), 0);
}

TEST_F(DebugMenu, ATapOnTheirTimeEndsTheQuests) {
    KeyValueStore::Shared().Set("G_Current_Pack", 4);
    Start();
    UIDebugMenu::staysActive = true;
    ASSERT_TRUE(PassUntil([] { return InLevel() && UISystem::IsOpened<UIMainMenu>(); }));
    Pass(1);
    tapsTheWayOn = false;
    UISystem::BuildAndShow<UIQuests>();
    Pass(2);
    int renewed = 0;
    QuestManager::VisualizeTimerResetting.Add(&Game().Persistent().Create("listener"),
                                              [&](const UIQuests::Data&) { ++renewed; });
    Tap(UISystem::Get<UIQuests>().debugResetTrigger->Object());
    Pass(7);
    EXPECT_EQ(renewed, 1);
}

TEST_F(DebugMenu, FromTheRangesAKeyLeadsBackToTheGame) {
    Begin();
    const std::string level = Level();
    for (const char* label : {"TO TEST LEVEL", "TEST ENEMIES LEVEL"}) {
        FindNamed<UIDebugButtonWidget>(label)->buttonComponent->Clicked();
        Game().Tick();
        ASSERT_TRUE(PassUntil([&] { return Level() != level; }));
        Pass(0.5f);
        const auto keys = Game().FindAll<UIButton>();
        const auto back =
            std::ranges::find(keys, "Back", [](const UIButton* key) { return key->Object().Name(); });
        ASSERT_NE(back, keys.end()) << Level();
        Tap((*back)->Object());
        ASSERT_TRUE(PassUntil([&] { return InLevel() && Level() == level; }));
        Pass(0.2f);
    }
}

TEST_F(DebugMenu, FourFingersOrAKeyOpenPagesWithTheLogAtTheEnd) {
    Begin();
    PressKey("F1");
    EXPECT_TRUE(Menu().IsOpened());
    PressKey("F1");
    for (int finger = 1; finger <= 4; ++finger)
        Input::Press(finger, {0.2f * static_cast<float>(finger), 0.5f});
    Game().Tick();
    EXPECT_TRUE(Menu().IsOpened());
    EXPECT_EQ(Menu().PagesAmount(), DebugEnemySpawner::kPage + 2);
    EXPECT_EQ(Menu().pageCounter->text, "1 / 9");
    for (int page = 0; page < 20; ++page) Menu().NextPage();
    EXPECT_TRUE(Menu().LogsOpened());
    EXPECT_FALSE(Menu().nextButton->Interactable());
    Menu().SetOpened(false);
    EXPECT_FALSE(Menu().logs->ActiveSelf());
}

TEST_F(DebugMenu, WidgetsRememberWhatTheyWereSetToUntilAllIsReset) {
    std::vector<int> told;
    Fruit fruit = Fruit::Apple;
    const auto build = [&] {
        UIDebugGroup* page = UIDebugMenu::GetPageGroup(8);
        Builder::AddToggleWidget(page, "TRY", false, [&](bool on) { told.push_back(on); });
        Builder::AddEnumWidget<Fruit>(
            page, Fruit::Apple, UIDebugEnumWidget::LayoutStyle::Grid, [&](Fruit one) { fruit = one; },
            "FRUIT");
        return Builder::AddIntWidget(page, "COUNT", 5, 0, 10, [](int) {});
    };
    Begin();
    UIDebugNumberWidget* count = build();
    Pass(0.1f);
    told.clear();
    FindNamed<UIDebugToggleWidget>("TRY")->buttonComponent->Clicked();
    EXPECT_EQ(told, (std::vector{1, 1}));
    FindNamed<UIDebugEnumButtonWidget>("Pear")->buttonComponent->Clicked();
    EXPECT_EQ(fruit, Fruit::Pear);
    count->SetData(8);

    LevelManager::instance->LoadLevel();
    Game().Tick();
    ASSERT_TRUE(PassUntil([] { return InLevel(); }));
    told.clear();
    fruit = Fruit::Apple;
    count = build();
    Pass(0.1f);
    EXPECT_EQ(told, (std::vector{1}));
    EXPECT_EQ(fruit, Fruit::Pear);
    EXPECT_EQ(count->Data(), 8);

    Menu().ClearAllData();
    EXPECT_EQ(told.back(), 0);
    EXPECT_EQ(fruit, Fruit::Apple);
    EXPECT_EQ(count->Data(), 5);
    EXPECT_FALSE(KeyValueStore::Shared().Has("kCOUNT"));
}

TEST_F(DebugMenu, ErrorsLightADotAndAreListedWithTheirPlaces) {
    Begin();
    SceneObject& dot = *Game().FindFirst<UIConsoleErrorsNotifier>()->notifyDot;
    UIConsoleLogVisualiser& log = *Game().FindAll<UIConsoleLogVisualiser>(true).front();
    Log::SetQuiet(true);
    Guarded([] { throw Error("broken"); }, [] { return "in a test"; });
    FailWhereOnlyThisFileSees();
    Log::Warning("odd");
    Game().Tick(2);
    Log::ForgetErrors();
    EXPECT_TRUE(dot.ActiveSelf());

    // A listener that logs something while a line of the list is being built gets one line for it, no more.
    const int writer = ConsoleLogListener::LogMessageReceived.Add(nullptr, [](const LogData& message) {
        if (message.text == "odd one") Log::Info("an answer");
    });
    while (!Menu().LogsOpened()) Menu().NextPage();
    Menu().SetOpened(true);
    EXPECT_FALSE(dot.ActiveSelf());
    const size_t before = log.Elements().size();
    ASSERT_GE(before, 2u);
    Log::Info("odd one");
    Game().Tick(3);
    EXPECT_EQ(log.Elements().size(), before + 2);
    ConsoleLogListener::LogMessageReceived.Remove(writer);

    const auto error = std::ranges::find(log.Elements(), LogType::Exception, &UIConsoleLogElement::Type);
    ASSERT_NE(error, log.Elements().end());
    (*error)->OnClick();
    EXPECT_TRUE(log.detailsText->text.starts_with("in a test: broken\n\n"));
    const auto lost = std::ranges::find(log.Elements(), LogType::Error, &UIConsoleLogElement::Type);
    ASSERT_NE(lost, log.Elements().end());
    (*lost)->OnClick();
    EXPECT_THAT(log.detailsText->text, testing::HasSubstr("FailWhereOnlyThisFileSees"));
    log.SwitchNonErrors();
    EXPECT_FALSE(log.Elements().back()->Object().ActiveSelf());
    EXPECT_TRUE((*error)->Object().ActiveSelf());

    for (int i = 0; i < 200; ++i) Log::Info("more");
    Game().Tick(2);
    EXPECT_EQ(log.Elements().size(), UIConsoleLogVisualiser::kFull + 2);
    log.Clear();
    Log::Info("again");
    Game().Tick(2);
    EXPECT_EQ(log.Elements().size(), 1u);
    Log::SetQuiet(false);
}

TEST_F(DebugMenu, EnemiesArePlacedCalmedAndRemoved) {
    Begin();
    DebugEnemySpawner& spawner = *Game().FindFirst<DebugEnemySpawner>();
    const int own = Standing();
    const auto all = DebugEnemies().GetEnemiesAndBosses();
    EXPECT_EQ(all.size(), 19u);
    for (const auto& enemy : all) spawner.StartRoutine(spawner.SpawnEnemy(enemy.Type));
    Game().Tick(3);
    EXPECT_EQ(spawner.SpawnedEnemies().size(), all.size());
    EXPECT_EQ(Standing(), own + static_cast<int>(all.size()));
    spawner.CalmEnemies();
    EXPECT_TRUE(spawner.SpawnedEnemies().front()->Stunned());
    Pass(DebugEnemySpawner::kCalmTime + 1);
    EXPECT_FALSE(spawner.SpawnedEnemies().front()->Stunned());
    spawner.ClearAllEnemies();
    Game().Tick();
    EXPECT_EQ(Standing(), own);
    EXPECT_EQ(DebugEnemySpawner::GetEnemyName("enemy_sniper"), "enemy\nsniper");
}
