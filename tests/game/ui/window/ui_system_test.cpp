#include "game/ui/window/ui_system.h"

#include "engine/canvas/canvas_group.h"
#include "engine/render/directional_light.h"
#include "game/screens/chests/chest_screen.h"
#include "support/saved_game.h"

using namespace game;

namespace {

std::string happened;  // what the listener heard of the windows, in order

// A window that takes a tenth of a second to appear, and as long to disappear.
template <char Name, bool Popup = false, typename Base = UIWindow>
class TestWindow : public Base {
public:
    static constexpr float kSeconds = 0.1f;
    int builds = 0;
    std::function<void()> whileShowing;  // inside the first step of the animation
    UIWindow::Parameters parameters;

    void Init() override {}
    void Build() override { ++builds; }
    bool IsPopup() const override { return Popup; }
    UIWindow::Parameters GetParameters() override { return parameters; }
    Routine ShowAnimation() override {
        if (whileShowing) whileShowing();
        this->Object().SetActive(true);
        co_await Seconds(kSeconds);
    }
    Routine HideAnimation() override { co_await Seconds(kSeconds); }
};
using A = TestWindow<'A'>;
using B = TestWindow<'B'>;
using C = TestWindow<'C'>;
using Popup = TestWindow<'P', true>;
using Chest = TestWindow<'K', false, UIChestScreen>;
using Missing = TestWindow<'M'>;

class Listener : public Component {
public:
    void Showing() { happened += "showing "; }
    void Shown() { happened += "shown "; }
    void Hiding() { happened += "hiding "; }
    void Hidden() { happened += "hidden "; }
};

class UISystemTest : public SavedGameTest {
protected:
    UISystemTest() {
        happened.clear();
        listener.AddComponent<Listener>();
    }
    void StartManager() {
        for (const auto add :
             {+[](SceneObject& o) { o.AddComponent<A>(); }, +[](SceneObject& o) { o.AddComponent<B>(); },
              +[](SceneObject& o) { o.AddComponent<C>(); }, +[](SceneObject& o) { o.AddComponent<Popup>(); },
              +[](SceneObject& o) { o.AddComponent<Chest>(); }})
            add(windows.AddChild("window"));
        manager.AddComponent<UISystem>();
    }
    template <typename T>
    void ListenTo() {
        auto* mine = listener.GetComponent<Listener>();
        UISystem::AddShowingListener<&Listener::Showing, T>(mine);
        UISystem::AddShownListener<&Listener::Shown, T>(mine);
        UISystem::AddHidingListener<&Listener::Hiding, T>(mine);
        UISystem::AddHiddenListener<&Listener::Hidden, T>(mine);
    }
    std::string Opened() const {
        return std::string(UISystem::IsOpened<A>() ? "A" : "") + (UISystem::IsOpened<B>() ? "B" : "") +
               (UISystem::IsOpened<C>() ? "C" : "") + (UISystem::IsOpened<Popup>() ? "P" : "") +
               (UISystem::IsOpened<Chest>() ? "K" : "");
    }
    int WayBack() const { return UISystem::instance->WindowStackCount(); }
    template <typename T>
    bool Seen() const {
        return UISystem::Get<T>().Object().ActiveSelf();
    }

    SceneObject& windows = Create("windows");
    SceneObject& manager = Create("manager");
    SceneObject& listener = Create("listener");
};

}  // namespace

TEST_F(UISystemTest, WindowTellsOfItsFourStepsAndIsGoneBeforeTheLast) {
    StartManager();
    ListenTo<A>();
    EXPECT_FALSE(Seen<A>());
    UISystem::BuildAndShow<A>();
    EXPECT_EQ(happened, "showing ");
    EXPECT_TRUE(UISystem::IsOpened<A>() && UISystem::IsAnimating<A>());
    UISystem::BuildAndShow<A>();
    Pass(0.2f);
    EXPECT_EQ(happened, "showing shown ");
    EXPECT_FALSE(UISystem::IsAnimating<A>());
    EXPECT_EQ(UISystem::Get<A>().builds, 2) << "an open window is filled again, and stays";

    bool seenAtTheEnd = true;
    UISystem::Get<A>().Hidden.Add(nullptr, [&] { seenAtTheEnd = Seen<A>(); });
    UISystem::Hide<A>();
    UISystem::Hide<A>();
    EXPECT_FALSE(UISystem::IsOpened<A>());
    EXPECT_TRUE(Seen<A>() && UISystem::IsAnimating<A>());
    Pass(0.2f);
    EXPECT_EQ(happened, "showing shown hiding hidden ");
    EXPECT_FALSE(seenAtTheEnd);
}

TEST_F(UISystemTest, APopupThatAClosingWindowOpensIsClosedInItsTurn) {
    StartManager();
    UISystem::Get<Popup>().parameters.UILightEnabled = true;
    std::vector<bool> sticks;
    UISystem::EventJoystickEnabled.Add(&listener, [&](bool enabled) { sticks.push_back(enabled); });
    UISystem::Get<B>().parameters.JoystickEnabled = true;
    UISystem::Show<A>();
    UISystem::Get<A>().Hiding.Add(nullptr, [] { UISystem::Show<Popup>(); });
    UISystem::Show<B>();
    EXPECT_EQ(Opened(), "BP");
    UISystem::Hide<Popup>();
    EXPECT_EQ(Opened(), "B");
    EXPECT_EQ(sticks, (std::vector{true, true})) << "what B wants holds again";
}

TEST_F(UISystemTest, CutOffAnimationsEndWithoutAWord) {
    StartManager();
    ListenTo<A>();
    UISystem::Show<A>();
    Pass(0.05f);
    UISystem::Hide<A>();
    Pass(0.05f);
    UISystem::Show<A>();
    UISystem::Hide<A>();
    Pass(0.3f);
    EXPECT_EQ(happened, "showing hiding showing hiding hidden ");
    EXPECT_FALSE(Seen<A>());
}

TEST_F(UISystemTest, WindowClosedWhileItOpensLeavesNothingBehind) {
    StartManager();
    UISystem::Show<B>();
    Pass(0.2f);
    UISystem::Get<A>().whileShowing = [] { UISystem::Hide<A>(); };
    UISystem::Show<A>();
    Pass(0.3f);
    EXPECT_EQ(Opened(), "B") << "it closed nobody";
    EXPECT_FALSE(Seen<A>() || UISystem::IsAnimating<A>());
    EXPECT_EQ(WayBack(), 0);
}

TEST_F(UISystemTest, FullWindowsTakeEachOthersPlaceAndPopupsStay) {
    StartManager();
    UISystem::Show<C>();
    UISystem::Show<Popup>();
    EXPECT_EQ(Opened(), "CP");
    UISystem::Show<A>();
    EXPECT_EQ(Opened(), "AP");
    EXPECT_EQ(WayBack(), 1);
    UISystem::Show<B>();
    EXPECT_EQ(WayBack(), 2);

    UISystem::HideWindowAndShowPreviousWindow<B>();
    UISystem::HideWindowAndShowPreviousWindow<B>();
    EXPECT_EQ(Opened(), "AP") << "the second tap on Back is harmless";
    EXPECT_EQ(WayBack(), 1);
    EXPECT_EQ(UISystem::Get<A>().builds, 1) << "filled anew when it comes back";
    UISystem::HideWindowAndShowPreviousWindow<A>();
    EXPECT_EQ(Opened(), "CP");

    // A window that is opened again from a later one is not remembered twice.
    UISystem::Show<A>();
    UISystem::Show<B>();
    UISystem::Show<C>();
    EXPECT_EQ(WayBack(), 1);
    UISystem::Get<A>().parameters.ClearWindowStackOnShow = true;
    UISystem::Show<A>();
    EXPECT_EQ(WayBack(), 0);
}

TEST_F(UISystemTest, NoWayLeadsBackToAChest) {
    StartManager();
    UISystem::Show<A>();
    UISystem::Show<Chest>();
    UISystem::Show<B>();
    UISystem::HideWindowAndShowPreviousWindow<B>();
    EXPECT_EQ(Opened(), "A");
}

TEST_F(UISystemTest, ParametersOfTheTopmostWindowHold) {
    Create("sun").AddComponent<DirectionalLight>();
    SceneObject& uiLight = manager.AddChild("light");
    uiLight.AddComponent<DirectionalLight>();
    std::vector<int> counters;
    UISystem::UpdateCounters.Add(&uiLight, [&](const UIWindow::CounterStates& states) {
        counters.push_back(static_cast<int>(states.size()));
    });
    StartManager();
    EXPECT_FALSE(uiLight.ActiveSelf());

    UISystem::Get<A>().parameters = {.counterStates = UIWindow::CounterStates(3), .UILightEnabled = true};
    UISystem::Get<Popup>().parameters = {.counterStates = UIWindow::CounterStates(2)};
    UISystem::Show<A>();
    EXPECT_TRUE(uiLight.ActiveSelf());
    UISystem::Show<Popup>();
    EXPECT_TRUE(uiLight.ActiveSelf()) << "the popup does not care";
    UISystem::Hide<Popup>();
    UISystem::Hide<A>();
    EXPECT_FALSE(uiLight.ActiveSelf());
    EXPECT_EQ(counters, (std::vector{3, 2, 3}));
    UISystem::ActivateGameplayCountersState();
    EXPECT_EQ(counters.back(), 3);
}

TEST_F(UISystemTest, ListenersWaitForTheWindowsAndABrokenOneStopsNobody) {
    ExpectErrors();
    UISystem::AddShownListener<&Listener::Shown, Missing>(listener.GetComponent<Listener>());
    ListenTo<A>();
    SceneObject& gone = Create("gone");
    UISystem::AddShowingListener<&Listener::Showing, A>(&gone.AddComponent<Listener>());
    Destroy(gone);
    world.Tick();
    StartManager();
    UISystem::Show<A>();
    EXPECT_EQ(happened, "showing ");

    Destroy(manager);
    world.Tick();
    const int errors = Log::ErrorCount();
    Create("next manager").AddComponent<UISystem>();
    EXPECT_EQ(Log::ErrorCount(), errors) << "it does not come again with the next level";
}

TEST_F(UISystemTest, ClosingWindowTakesNoTapAndLetsOnlyPlayThrough) {
    StartManager();
    const auto touches = [](UIWindow& window) {
        const CanvasGroup& group = *window.GetComponent<CanvasGroup>();
        return std::pair(group.interactable, group.blocksTouches);
    };
    UISystem::Show<A>();
    UISystem::Show<Popup>();
    EXPECT_EQ(touches(UISystem::Get<Popup>()), std::pair(true, true));
    UISystem::Hide<Popup>();
    EXPECT_EQ(touches(UISystem::Get<Popup>()), std::pair(false, true)) << "a double tap must not reach A";
    UISystem::Show<B>();
    UISystem::HideWindowAndShowPreviousWindow<B>();
    EXPECT_EQ(touches(UISystem::Get<B>()), std::pair(false, true));
    UISystem::Hide<A>();
    EXPECT_EQ(touches(UISystem::Get<A>()), std::pair(false, false)) << "the stick is free at once";
}

TEST_F(UISystemTest, RoutinesWaitForWindows) {
    StartManager();
    Component& host = *listener.GetComponent<Listener>();
    bool ended = false;
    const auto show = [&]() -> Routine {
        co_await UISystem::SingleShowRoutine<A>();
        ended = true;
    };
    host.StartRoutine(show);
    Pass(0.5f);
    EXPECT_TRUE(UISystem::IsOpened<A>() && !ended);

    bool at = false;
    host.StartRoutine([&]() -> Routine {
        co_await UIWindowExtensions::WaitForShowRoutine(&UISystem::Get<A>());
        at = true;
    });
    EXPECT_TRUE(at) << "without waiting for a tick";
    UISystem::Hide<A>();
    EXPECT_FALSE(ended);
    Pass(0.2f);
    EXPECT_TRUE(ended);
}
