#include "support/hud_test.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/tweens/tween.h"
#include "game/base/fps_counter.h"
#include "game/base/game_speed.h"
#include "game/character/joystick.h"
#include "game/core/play/gameplay.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/road/progression/level_progress_node_handler.h"
#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/count_down.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/hud/level_progress_node.h"
#include "game/ui/hud/text_announcer.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/hud/ui_controller.h"
#include "game/widgets/lock.h"

using namespace game;

namespace {
Vec2 PlaceOf(const Component& widget) { return widget.Object().Rectangle()->AnchoredPosition(); }
}  // namespace

TEST_F(HudTest, ABossBarThatNoModeUsesIsNotGivenOut) {
    EXPECT_TRUE(UIConnector::instance->uiBossHPBar);
    EXPECT_EQ(GameModeController::GetUiHpBar(), nullptr);
    EXPECT_NE(UIConnector::GetGameMenu(), nullptr);
    Destroy(UIConnector::instance->Object());
    world.Tick();
    EXPECT_EQ(UIConnector::GetGameMenu(), nullptr);
}

TEST_F(HudTest, WhoeverTakesPicturesCanHideIt) {
    UIController& controller = *UIController::instance;
    for (const bool show : {false, true}) {
        controller.ShowUI(show);
        controller.ShowJoystick(show);
        controller.ShowFps(show);
        EXPECT_EQ(UIConnector::GetGameMenu()->canvasGroup->alpha, show ? 1 : 0);
        EXPECT_EQ(controller.joystick->GetComponent<CanvasGroup>()->alpha, show ? 1 : 0);
        EXPECT_EQ(controller.Object().GetComponentsInChildren<FpsCounterAlt>().size(), show ? 1u : 0u);
    }
}

TEST_F(HudTest, QuickHitsShakeTheBossBarButDoNotPushItAway) {
    UIBossHpBar& bar = *UIConnector::instance->uiBossHPBar;
    const Vec2 rest = PlaceOf(bar);
    bar.Show();
    float moved = 0;
    for (int hit = 1; hit <= 50; ++hit) {
        bar.AnimateHealth(static_cast<float>(100 - hit), 100);
        Pass(0.15f);
        moved = std::max(moved, glm::distance(PlaceOf(bar), rest));
    }
    EXPECT_GT(moved, 1);
    EXPECT_LT(moved, 40);
    EXPECT_FLOAT_EQ(bar.barImage->fillAmount, 0.5f);
    EXPECT_GT(bar.fadeImage->fillAmount, 0.5f);
    Pass(1);
    EXPECT_NEAR(glm::distance(PlaceOf(bar), rest), 0, 0.01f);
    EXPECT_NEAR(bar.fadeImage->fillAmount, 0.5f, 0.01f);
}

TEST_F(HudTest, AShieldedBossBarIsLockedUpToItsHealth) {
    UIBossHpBarTesla& bar = *UIConnector::instance->uiBossHPBarTesla;
    bar.Show();
    bar.AnimateHealth(25, 100);
    world.Tick();
    bar.SetLock();
    Pass(1.1f);
    EXPECT_FLOAT_EQ(bar.lockedBar->fillAmount, 0.25f);
    bar.Unlock();
    Pass(1.1f);
    EXPECT_FLOAT_EQ(bar.lockedBar->fillAmount, 0);
    EXPECT_FLOAT_EQ(bar.hintText->Alpha(), 0);
}

TEST_F(HudTest, ABossBarThatIsHitBeforeItIsShownKeepsItsPlace) {
    UIBossHpBar& bar = *UIConnector::instance->uiBossHPBar;
    const Vec2 rest = PlaceOf(bar);
    bar.AnimateHealth(90, 100);
    Pass(1);
    bar.Show();
    bar.AnimateHealth(80, 100);
    Pass(1);
    EXPECT_EQ(PlaceOf(bar), rest);
}

TEST_F(HudTest, ALockThatComesWhileTheLastOneBreaksStays) {
    UIBossHpBarTesla& bar = *UIConnector::instance->uiBossHPBarTesla;
    bar.Show();
    bar.AnimateHealth(50, 100);
    bar.SetLock();
    Pass(1.1f);
    bar.Unlock();
    Pass(0.4f);
    bar.SetLock();
    Pass(2);
    EXPECT_TRUE(bar.lock->lockImage->Object().ActiveInHierarchy());
    EXPECT_FLOAT_EQ(bar.lockedBar->fillAmount, 0.5f);
}

TEST_F(HudTest, TheGoalSlidesInAndOutAndIsTickedOff) {
    UIGoalCounter& goal = *UIGoalCounter::ForMode(GameModeType::Default);
    EXPECT_EQ(UIGoalCounter::ForMode(GameModeType::Shop), nullptr);
    goal.Init();
    const Vec2 shown = PlaceOf(goal);
    goal.Appear();
    Pass(0.5f);
    EXPECT_LT(PlaceOf(goal).x, shown.x - 10);
    const Vec2 halfway = PlaceOf(goal);
    goal.Appear();
    EXPECT_EQ(PlaceOf(goal), halfway) << "it slides in once";

    // A screen hides the goal while it still slides in.
    goal.SetNodeActive(false);
    Pass(1);
    goal.SetNodeActive(true);
    EXPECT_EQ(PlaceOf(goal), shown);

    bool ended = false;
    goal.StartTextAnim([&] { ended = true; });
    Pass(0.5f);
    EXPECT_FALSE(ended);
    Pass(0.2f);
    EXPECT_TRUE(ended);
    goal.ShowLeft(0);
    Pass(0.3f);
    goal.SetCounterText("1");  // one more is wanted again
    Pass(1);
    EXPECT_FALSE(goal.tickImage->Object().ActiveSelf());
    goal.ShowLeft(0);
    Pass(1.2f);
    EXPECT_FLOAT_EQ(goal.tickImage->Alpha(), 1);
    EXPECT_FLOAT_EQ(goal.counterText->Alpha(), 0);
    goal.Fade();
    Pass(1.1f);
    EXPECT_FALSE(goal.Object().ActiveSelf());
    EXPECT_NEAR(PlaceOf(goal).x, shown.x + goal.hidePositionX, 0.1f);
}

TEST_F(HudTest, WordsTakeFreeSlotsAndRiseFromTheSamePlaceAlsoInSlowMotion) {
    Pass(2.1f);
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    menu.Appear();
    UITextAnnouncer& announcer = *UITextAnnouncer::instance;
    const Text& first = *announcer.texts.front();
    const Vec2 home = PlaceOf(first);
    for (size_t i = 0; i <= announcer.texts.size(); ++i)
        menu.ShowTextAnnouncer(std::to_string(i), kWhite, i == 0);
    for (size_t i = 0; i < announcer.texts.size(); ++i)
        EXPECT_EQ(announcer.texts[i]->text, std::to_string(i));
    EXPECT_FLOAT_EQ(first.fontSize, announcer.fontBigSize);

    Time::SetScale(0.2f);
    for (int i = 0; i < 5; ++i) {
        Pass(2.1f);  // of real time
        EXPECT_GT(PlaceOf(first).y, home.y + 50);
        menu.ShowTextAnnouncer("again", kWhite, false);
        EXPECT_EQ(PlaceOf(first), home);
    }
    Time::SetScale(1);
    Pass(2.1f);
    EXPECT_EQ(PlaceOf(first), home);
    EXPECT_FALSE(first.Enabled());
}

TEST_F(HudTest, ACountdownAlwaysEnds) {
    UICountDown& countdown = *world.FindFirst<UICountDown>();
    int ends = 0;
    countdown.CountComplete.Add(&countdown, [&] { ++ends; });
    countdown.StartCountdown(0, 1);
    EXPECT_EQ(ends, 1) << "nothing to count";

    countdown.StartCountdown(9, 0.2f);  // more numbers than there are sounds
    Pass(1.7f);
    EXPECT_EQ(countdown.text->text, "1");
    EXPECT_EQ(ends, 1);
    Pass(0.2f);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(countdown.text->Enabled());

    countdown.StartCountdown(3, 0.5f);
    Pass(0.7f);
    countdown.StartCountdown(5, 0.5f);
    EXPECT_EQ(countdown.text->text, "5");
    Time::SetScale(0);  // it counts real seconds
    Pass(2.4f);
    EXPECT_EQ(ends, 2);
    Pass(0.2f);
    EXPECT_EQ(ends, 3);

    countdown.StartCountdown(3, 0.5f);
    GameSpeed::Pause(true);
    Pass(3);
    EXPECT_EQ(countdown.text->text, "3");
    GameSpeed::Pause(false);
    Pass(0.9f);
    EXPECT_EQ(ends, 3);
    Pass(0.2f);
    EXPECT_EQ(ends, 4);
}

TEST_F(HudTest, TheScreenFlashesOnceForAllKillsOfATick) {
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    menu.Appear();
    menu.FlashScreenIfPossible();
    EXPECT_FLOAT_EQ(menu.flash->Alpha(), 0.23f);
    menu.flash->SetAlpha(0.1f);
    menu.FlashScreenIfPossible();
    EXPECT_FLOAT_EQ(menu.flash->Alpha(), 0.1f);
    Pass(0.4f);
    EXPECT_FALSE(menu.flash->Enabled());
    menu.FlashScreenIfPossible();
    EXPECT_TRUE(menu.flash->Enabled());
    EXPECT_FLOAT_EQ(menu.flash->Alpha(), 0.23f);
}

// However many enemies fall.
TEST_F(HudTest, TheScreenFlashesThreeTimesASecondAtMost) {
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    menu.Appear();
    int flashes = 0;
    for (int tick = 0; tick < Time::kTicksPerSecond; ++tick, world.Tick()) {
        const float before = menu.flash->Enabled() ? menu.flash->Alpha() : 0;
        if (tick % 5 == 0) menu.FlashScreenIfPossible();
        flashes += menu.flash->Enabled() && menu.flash->Alpha() > before;
    }
    EXPECT_EQ(flashes, 3);
    Pass(0.4f);
    EXPECT_FALSE(menu.flash->Enabled());
}

TEST_F(HudTest, AMessageFliesForThreeSeconds) {
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    menu.Appear();
    menu.SetFlyingMessage(kZero, "NO POWER");
    const SceneObject& messages = menu.flyingParent->Object();
    Pass(2.5f);
    EXPECT_EQ(messages.GetComponentInChildren<Text>()->Alpha(), 1) << "not everybody reads quickly";
    Pass(0.4f);
    ASSERT_EQ(messages.Children().size(), 1u);
    EXPECT_EQ(messages.GetComponentInChildren<Text>()->text, "NO POWER");
    Pass(0.2f);
    EXPECT_TRUE(messages.Children().empty());
}

TEST_F(HudTest, WhatIsSaidDoesNotLieOnEachOther) {
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    const auto seen = [&] {
        std::string words;
        for (SceneObject* message : menu.flyingParent->Object().Children())
            words += message->GetComponentInChildren<Text>(true)->text;
        return words;
    };
    menu.SetFlyingMessage(kZero, "LOCKED");
    world.Tick();
    menu.SetFlyingMessage(kZero, "NO POWER");
    world.Tick();
    EXPECT_EQ(seen(), "NO POWER");
    UIElevatorOpenedAnnouncer& exit = *UIConnector::GetElevatorOpenedAnnouncer();
    menu.StartRoutine(exit.ShowRoutine());
    world.Tick();
    EXPECT_EQ(seen(), "") << "it is open now";
    menu.SetFlyingMessage(kZero, "FULL");
    Pass(1);
    EXPECT_EQ(seen(), "") << "one after the other";
    Pass(2);
    EXPECT_EQ(seen(), "FULL");
}

TEST_F(HudTest, NothingIsSaidBehindTheEndOfTheLevel) {
    UIGameMenu& menu = *UIConnector::GetGameMenu();
    menu.Appear();
    Pass(0.5f);
    EXPECT_EQ(menu.canvasGroup->alpha, 1);
    menu.ShowTextAnnouncer("DOUBLE KILL!", kWhite, false);
    UIElevatorOpenedAnnouncer& exit = *UIConnector::GetElevatorOpenedAnnouncer();
    menu.StartRoutine(exit.ShowRoutine());
    Pass(0.5f);
    Gameplay::EventEnded();
    Pass(0.2f);
    EXPECT_EQ(menu.canvasGroup->alpha, 0);
    Pass(0.3f);
    EXPECT_FALSE(exit.Object().ActiveSelf()) << "he has found it";
}

TEST_F(HudTest, TheExitIsAnnouncedAgainWhileItStillIs) {
    UIElevatorOpenedAnnouncer& announcer = *UIConnector::GetElevatorOpenedAnnouncer();
    Component& exit = Create("exit").AddComponent<RectTransform>();
    exit.StartRoutine(announcer.ShowRoutine());
    Pass(1);
    const RoutineHandle second = exit.StartRoutine(announcer.ShowRoutine());
    Pass(2);
    EXPECT_TRUE(announcer.Object().ActiveSelf());
    EXPECT_NEAR(announcer.scaleRoot->LocalScale().x, 1, 0.2f);
    Pass(0.5f);
    EXPECT_FALSE(announcer.Object().ActiveSelf());
    EXPECT_FALSE(second.Running());
}

TEST_F(HudTest, ABossFightLabelHasAMannerForEachKindOfBoss) {
    using enum UIBossFightLabel::BossType;
    UIBossFightLabel& label = *UIConnector::GetBossFightLabel();
    for (const auto& [type, text] : {std::pair{Normal, label.textBoss}, std::pair{Zombie, label.textBoss},
                                     std::pair{Toxic, label.textToxic}, std::pair{Ice, label.textIce},
                                     std::pair{GemHoarder, label.textGemHoarder}}) {
        label.Init(type, "BONES");
        EXPECT_EQ(text->text, "BONES");
        bool shown = false;
        label.Appear([&] { shown = true; });
        Pass(0.6f);
        EXPECT_TRUE(shown);
        EXPECT_TRUE(text->Object().ActiveInHierarchy());
        label.Fade();
        Pass(0.6f);
        EXPECT_FALSE(text->Object().ActiveSelf());
        text->text.clear();
    }
}

// --- the strip of the pack's levels

namespace {
class LevelProgressTest : public HudTest {
protected:
    using State = UILevelProgessLevelIcon::State;
    using enum GameModeType;

    std::vector<State> Build(int level, bool blinkingLast, bool blinkingPrev, bool transitionToRed) {
        const GameModeType modes[] = {Default, Shop, GemRush, MiniBoss, Boss};
        strip.Build(modes, nullptr, 3, level, blinkingLast, blinkingPrev, transitionToRed);
        std::vector<State> states;
        for (const UILevelProgessLevelIcon* icon : Icons()) states.push_back(icon->GetState());
        return states;
    }
    std::vector<UILevelProgessLevelIcon*> Icons() const {
        return strip.iconsLayout->Object().GetComponentsInChildren<UILevelProgessLevelIcon>();
    }

    LevelProgressNodeHandler& handler = *LevelProgressNodeHandler::instance;
    UILevelProgessNode& strip = *handler.levelProgressNode;
};
}  // namespace

TEST_F(LevelProgressTest, EachLevelShowsHowFarThePlayerIs) {
    using enum State;
    handler.SetNodeActive(true);
    using States = std::vector<State>;
    EXPECT_EQ(Build(2, true, false, false), (States{Red, Red, YellowBlinking, Clear}));
    EXPECT_EQ(Build(2, true, false, true), (States{Red, Red, TransitionToRed, Clear}));
    EXPECT_EQ(Build(2, false, true, false), (States{RedBlinking, RedBlinking, Clear, Clear}));
    EXPECT_EQ(strip.contractN->text, "CONTRACT 3");
    EXPECT_TRUE(Icons()[1]->shopIcon->Object().ActiveSelf());
    EXPECT_FALSE(Icons()[1]->defaultIcon->Object().ActiveSelf());

    strip.ChangeState(Red, 0);
    EXPECT_EQ(Icons()[2]->GetState(), Clear) << "levels still to come are left alone";
    world.Tick();
    EXPECT_LT(strip.GetElementPosition(0).x, strip.GetElementPosition(3).x);
    EXPECT_LT(strip.GetElementPosition(3).x, strip.portraitIcon->Object().Position().x);
    EXPECT_EQ(strip.GetElementPosition(4), kZero);

    const GameModeType bossAlone[] = {Boss};
    strip.Build(bossAlone, nullptr, 0, 0, true, false, false);
    EXPECT_TRUE(Icons().empty());
    EXPECT_EQ(strip.contractN->text, "CONTRACT 0");
}

TEST_F(LevelProgressTest, AFinishedLevelTurnsRed) {
    handler.SetNodeActive(true);
    Build(0, true, false, true);
    const Image& icon = *Icons()[0]->defaultIcon;
    Pass(0.5f);
    EXPECT_NE(icon.color, Icons()[0]->passedColor);
    Pass(1.5f);
    EXPECT_NEAR(icon.color.g, Icons()[0]->passedColor.g, 0.01f);
}

TEST_F(LevelProgressTest, WindowsPutTheStripAwayAndBringBackOnlyWhatTheModeWants) {
    handler.EnableNode();
    EXPECT_FALSE(strip.Object().ActiveSelf());
    handler.SetNodeActive(true);
    strip.Fade(true, true);
    Pass(0.8f);
    const Vec2 inTheMiddle = PlaceOf(*strip.iconsLayout);
    handler.DisableNode();
    handler.EnableNode();
    EXPECT_TRUE(strip.Object().ActiveSelf());
    EXPECT_NE(PlaceOf(*strip.iconsLayout), inTheMiddle) << "it stands at its place again";
    EXPECT_FLOAT_EQ(strip.iconsLayout->Object().LocalScale().x, 1);

    handler.HideProgressBar();
    Pass(1.6f);
    EXPECT_FLOAT_EQ(strip.canvasGroup->alpha, 0);
    handler.DisableNode();
    handler.EnableNode();
    EXPECT_FALSE(strip.Object().ActiveSelf());
}
