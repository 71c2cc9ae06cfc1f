#include "game/events/menu/event_button.h"

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/menu/darkness.h"
#include "game/events/menu/event_onboardings.h"
#include "game/events/tower/tower_event.h"
#include "game/menu/onboarding/onboarding_manager.h"
#include "game/widgets/blocker.h"
#include "game/widgets/timer_widget.h"
#include "support/menu_test.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

class FirstScreen final : public UIWindow {
public:
    void Init() override {}
    void Build() override {}
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override {
        Object().SetActive(true);
        co_return;
    }
    Routine HideAnimation() override { co_return; }
};

class TowerAtHand final : public TowerEvent {
    void Open() override { UISystem::BuildAndShow<FirstScreen>(); }
};

Onboardings TowerOpens() {
    Onboardings due;
    auto step = std::make_unique<StartEventOnboarding>(EventType::Tesla, typeid(FirstScreen));
    if (step->CanShow()) due.push_back(std::move(step));
    return due;
}

// The tower runs for two days and rests for one; the ice base opens later.
class EventButtonTest : public MenuTest {
protected:
    EventButtonTest() {
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2030) / 3 / 14));
        auto tower = std::make_shared<TeslaEventConfig>();
        tower->ContractIndexToShow = 2;
        tower->ContractIndexToEnable = 4;
        tower->DurationInDays = 2;
        tower->CooldownInDays = 1;
        RemoteConfigInitter::TeslaEventConfig = tower;
        auto iceBase = std::make_shared<IceBaseEventConfig>();
        iceBase->ContractIndexToShow = iceBase->ContractIndexToEnable = 90;
        iceBase->DurationInDays = iceBase->CooldownInDays = 1;
        RemoteConfigInitter::IceBaseEventConfig = iceBase;
        SceneObject& game = world.Persistent().Create("events");
        for (const auto& event : LiveEvent::All()) event->AddController(game);
        game.AddComponent<LiveEventAnswers>();
        LiveEvent::Replace(std::make_unique<TowerAtHand>());
        addWindows = [](SceneObject& windows) {
            AddRect(*windows.Rectangle(), "first screen").Object().AddComponent<FirstScreen>();
        };
        setUpWindows = [](Scene& scene) {
            for (OnboardingManager* manager : scene.FindAll<OnboardingManager>())
                manager->findDue = &TowerOpens;
            for (UIDarknessEventTool* darkness : scene.FindAll<UIDarknessEventTool>(true))
                darkness->hidingWindowTypes = {typeid(FirstScreen)};
        };
    }
    ~EventButtonTest() override {
        TrustedClock::FollowRealTime();
        RemoteConfigInitter::TeslaEventConfig.reset();
        RemoteConfigInitter::IceBaseEventConfig.reset();
        LiveEvent::Replace(std::make_unique<TowerEvent>());
    }

    void Begin(int contract, bool isKnown, bool withButtons = true) {
        State().CoreLoopFlowState.CurrentPackIndex.SetValue(contract);
        Tower().Refresh();
        State().EventsCalendarState.SetIsStartOnboardingShown(isKnown);
        StartLevel({.WithMenuButtons = withButtons, .WithPlayButton = true});
    }
    IEventController& Tower() { return EventControllerHub::Get(EventType::Tesla); }
    UIEventButton& Button() {
        return dynamic_cast<UIEventButton&>(Get<UIMainMenu>().GetEventButton(EventType::Tesla));
    }
    bool LeadsIn() {
        Tap(*Button().enabledButton);
        Pass(0.1f);
        const bool open = IsOpen<FirstScreen>();
        UISystem::Hide<FirstScreen>();
        Pass(0.1f);
        return open;
    }
};

TEST_F(EventButtonTest, AnEventIsAnnouncedBeforeItOpens) {
    struct Case {
        int contract;
        bool seen, open;
    };
    for (const Case& c : {Case{2, false, false}, {3, true, false}, {4, true, false}, {5, true, true}}) {
        SCOPED_TRACE(c.contract);
        Begin(c.contract, true);
        EXPECT_EQ(Button().Object().ActiveInHierarchy(), c.seen);
        if (c.seen) EXPECT_EQ(LeadsIn(), c.open);
        if (c.seen && !c.open) EXPECT_EQ(Button().titleDisabled->text, "OPENS AT CONTRACT 5");
    }
}

TEST_F(EventButtonTest, TheButtonFollowsTheCycleWhileTheMenuIsOpen) {
    Begin(8, true);
    for (int cycle = 1; cycle <= 3; ++cycle) {
        SCOPED_TRACE(cycle);
        EXPECT_EQ(State().EventsCalendarState.StartedEventCount(), cycle);
        EXPECT_TRUE(LeadsIn());
        Tower().SetTimerRemaining(2s);
        Pass(4);
        EXPECT_FALSE(LeadsIn());
        EXPECT_TRUE(Button().disabledRoot->ActiveInHierarchy());
        EXPECT_EQ(Button().widgets.front()->FormatRemainingTime(), "23h 59m");
        Tower().SetTimerRemaining(2s);
        Pass(4);
        State().EventsCalendarState.SetIsStartOnboardingShown(true);
    }
}

TEST_F(EventButtonTest, ANewEventIsShownInTheDarkAndLeadsIn) {
    Begin(8, false);
    EXPECT_EQ(Button().titleDisabled->text, "STORM TOWER") << "no contract opens it any more";
    Pass(5);
    EXPECT_TRUE(IsOpen<UIDarknessEventTool>());
    EXPECT_FALSE(UIBlocker::IsBlocking());
    UISystem::Build<UIMainMenu>();  // as when some countdown ends
    EXPECT_TRUE(Button().enabledRoot->ActiveInHierarchy()) << "it would be locked, and everything else dark";
    EXPECT_TRUE(LeadsIn());
    Pass(2);
    EXPECT_FALSE(IsOpen<UIDarknessEventTool>());
    EXPECT_FALSE(OnboardingManager::instance->CurrentOnboardingType());
    Tap(*Get<UIMainMenu>().playButton);
    EXPECT_EQ(starts, 1);
}

// The game's window is resized before the button slides in, while it does, and afterwards.
TEST_F(EventButtonTest, TheButtonStaysInAWindowThatChanges) {
    for (const LevelFlowType flow : {LevelFlowType::Core, LevelFlowType::EventTower}) {
        for (const float after : {0.1f, 4.0f, 8.0f}) {
            SCOPED_TRACE(NameOf(flow) + " after " + std::to_string(after));
            State().LevelManagerState.SetCurrentLevelFlowType(flow);
            Input::SetScreen(flow == LevelFlowType::Core ? Vec2(1920, 1080) : Vec2(540, 1260));
            Begin(8, false, flow == LevelFlowType::Core);
            Pass(after);
            Input::SetScreen({540, 960});
            Pass(8);
            EXPECT_EQ(IsOpen<UIDarknessEventTool>(), flow == LevelFlowType::Core);
            const Vec2 place = Button().Object().Rectangle()->CenterOnScreen();
            EXPECT_TRUE(place.x > 0 && place.x < 540) << place.x;
            EXPECT_TRUE(place.y > 0 && place.y < 960) << place.y;
        }
    }
}

TEST_F(EventButtonTest, ANewEventWaitsForAMenuThatHasItsButton) {
    Begin(8, false, false);
    Pass(5);
    EXPECT_FALSE(IsOpen<UIDarknessEventTool>());
    Tap(*Get<UIMainMenu>().playButton);
    EXPECT_EQ(starts, 1);
    EXPECT_FALSE(State().EventsCalendarState.IsStartOnboardingShown()) << "it is still to come";
}

TEST_F(EventButtonTest, NobodyStaysInTheDarkWhenTheEventEnds) {
    Begin(8, true);
    bool wasDark = false;
    for (float after = 0.2f; after < 4; after += 0.3f) {  // before, while and after the lock breaks
        SCOPED_TRACE(after);
        TrustedClock::FollowTicks(TrustedClock::Now() + 24h * 9);
        Tower().Refresh();
        starts = 0;
        world.LoadScene("level");
        Pass(after);
        wasDark |= IsOpen<UIDarknessEventTool>();
        Tower().SetTimerRemaining(0s);
        Pass(4);
        EXPECT_FALSE(IsOpen<UIDarknessEventTool>());
        EXPECT_FALSE(OnboardingManager::instance->CurrentOnboardingType());
        EXPECT_TRUE(Button().disabledRoot->ActiveInHierarchy());
        Tap(*Get<UIMainMenu>().playButton);
        EXPECT_EQ(starts, 1);
    }
    EXPECT_TRUE(wasDark);
}

}  // namespace
