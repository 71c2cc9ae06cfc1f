#include "game/character/joystick.h"

#include "engine/canvas/button.h"
#include "engine/canvas/rect_parts.h"
#include "engine/canvas/scroll_view.h"
#include "engine/core/event.h"
#include "game/character/player_controls.h"
#include "game/character/steering.h"
#include "support/canvas_test.h"
#include "templates/ui/hud/hud_parts.h"

namespace game {
namespace {

class JoystickTest : public CanvasTest {
protected:
    FloatingJoystick& stick = AddJoystick(canvasPart.Rectangle());
    struct Listener final : Component {
        int calls = 0;
        void OnAppear() { ++calls; }
    };
    Listener& listener = Create("listener").AddComponent<Listener>();

    JoystickTest() { world.Tick(); }
    float RingAlpha() { return stick.background->GetComponent<Image>()->Alpha(); }
    Vec2 Knob() { return stick.handle->AnchoredPosition(); }
};

TEST_F(JoystickTest, ComesUpUnderTheFirstFinger) {
    stick.AddAppearListener<&Listener::OnAppear>(&listener);
    EXPECT_EQ(RingAlpha(), 0);
    const Vec2 home = stick.background->CenterOnScreen();
    Press({300, 700});
    EXPECT_EQ(listener.calls, 1);
    EXPECT_LT(glm::distance(stick.background->CenterOnScreen(), {300, 700}), 1);
    Pass(0.3f);
    EXPECT_NEAR(RingAlpha(), 0.33f, 0.01f);
    Move({460, 700});  // to the edge of the ring: the knob goes no farther
    EXPECT_LT(glm::distance(Knob(), {160, 0}), 1);
    EXPECT_EQ(stick.Direction(), Vec2(1, 0));
    Move({300, 2000});
    EXPECT_LT(glm::distance(Knob(), {0, 160}), 1);
    Release();
    EXPECT_EQ(Knob(), Vec2(0));
    EXPECT_LT(glm::distance(stick.background->CenterOnScreen(), home), 1);
    EXPECT_NEAR(RingAlpha(), 0.2f, 0.01f);

    Press({500, 500});
    EXPECT_NEAR(RingAlpha(), 0.33f, 0.01f);
    Release();
    EXPECT_EQ(listener.calls, 1) << "once for each level";
    stick.AddAppearListener<&Listener::OnAppear>(&listener);
    EXPECT_EQ(listener.calls, 2) << "who comes late hears it at once";
}

TEST_F(JoystickTest, BetweenTwoTicksItsKnobIsDrawnOnItsWayUnderTheFinger) {
    world.SetDrawPart(0.25f);
    Press({300, 700});
    Move({320, 700});
    Move({340, 700});
    EXPECT_NEAR(RectParts::WayToGo(*stick.handle).x, 15, 0.1f);
    world.Tick();
    EXPECT_EQ(RectParts::WayToGo(*stick.handle), Vec2(0));
}

TEST_F(JoystickTest, WaitsUntilItIsAllowed) {
    stick.autoAppear = false;
    stick.AddAppearListener<&Listener::OnAppear>(&listener);
    Tap({300, 700});
    EXPECT_FALSE(stick.Appeared());
    stick.RefreshAppearance();
    EXPECT_TRUE(stick.Appeared());
    EXPECT_EQ(listener.calls, 1);
}

TEST_F(JoystickTest, HidesAlsoWhileItIsHeld) {
    Press({300, 700});
    Pass(0.3f);
    stick.Appear(false);
    Pass(0.05f);
    Release();
    Pass(0.3f);
    EXPECT_FALSE(stick.Object().ActiveSelf());
    EXPECT_EQ(stick.handle->GetComponent<Image>()->Alpha(), 0) << "the knob faded like its ring";
    EXPECT_TRUE(stick.Appeared());
    stick.Appear(false);
    stick.Appear(true);  // in the same tick: the last call counts
    Pass(0.5f);
    EXPECT_TRUE(stick.Object().ActiveSelf());
    EXPECT_NEAR(RingAlpha(), 0.33f, 0.01f);
}

TEST_F(JoystickTest, TakesOverAThumbThatIsAlreadyDownAndGoesBackToRestWhenItIsSwitchedOff) {
    Create("controls").AddComponent<PlayerControls2>();
    const auto allow = [&](bool allowed) {
        stick.Object().SetActive(allowed);
        PlayerControls2::instance->SetEnabled(allowed);
    };
    const auto run = [] { return SharedValues::stickDirection.Value(); };
    const Vec2 home = stick.background->CenterOnScreen();
    allow(false);
    Press({300, 700});
    Move({300, 850});
    allow(true);
    Pass(0.5f);
    EXPECT_NEAR(run().y, 1, 0.01f) << "up, as the thumb shows since it came down";
    EXPECT_LT(glm::distance(stick.background->CenterOnScreen(), {300, 700}), 1);

    allow(false);
    world.Tick();
    EXPECT_EQ(run(), Vec2(0));
    EXPECT_EQ(Knob(), Vec2(0));
    EXPECT_LT(glm::distance(stick.background->CenterOnScreen(), home), 1);
    allow(true);
    Pass(0.5f);
    EXPECT_NEAR(run().y, 1, 0.01f) << "the thumb never left";
    Release();
    Pass(0.5f);
    EXPECT_NEAR(run().y, 0, 0.01f);
}

TEST_F(JoystickTest, ReachesFullSpeedOnItsRingInAWideWindowToo) {
    Create("controls").AddComponent<PlayerControls2>().SetEnabled(true);
    for (const Vec2 screen : {Vec2(1080, 1920), Vec2(1920, 1080), Vec2(900, 1920)}) {
        Input::SetScreen(screen);
        world.Tick();
        const float ring = stick.background->Size().x / 2 * stick.background->OwnCanvas()->ScaleFactor();
        Press(screen / 2.0f);
        Move(screen / 2.0f + Vec2(ring, 0));
        EXPECT_EQ(SharedValues::stickSpeed.Value(), 1) << screen.x << "x" << screen.y;
        Release();
    }
    Input::SetScreen({1080, 1920});
}

TEST_F(JoystickTest, WhoRunsAtFullSpeedRunsOnWhenItComesBackInAWideWindowToo) {
    Create("controls").AddComponent<PlayerControls2>().SetEnabled(true);
    for (const Vec2 screen : {Vec2(1080, 1920), Vec2(1920, 1080), Vec2(1536, 2048)}) {
        Input::SetScreen(screen);
        Press(screen / 2.0f);
        Move(screen / 2.0f + Vec2(0, 0.081f * std::min(screen.x, screen.y * 9 / 16)));
        stick.Object().SetActive(false);
        Pass(1.5f);
        stick.Object().SetActive(true);
        Pass(0.1f);
        EXPECT_GT(stick.Direction().y, 0.5f) << screen.x << "x" << screen.y;
        Release();
    }
    Input::SetScreen({1080, 1920});
}

TEST_F(JoystickTest, WhoSteeredBeforeItWentAwaySteersOnAsHeDid) {
    PlayerControls2& controls = Create("controls").AddComponent<PlayerControls2>();
    controls.SetEnabled(true);
    for (const Vec2 pull : {Vec2(40, 0), Vec2(85, 0), Vec2(0, 110)}) {
        Press({500, 800});
        Move({540, 800});  // at first the hero runs slowly
        Pass(1.2f);
        Move(Vec2(500, 800) + pull);
        Pass(1.2f);
        stick.Object().SetActive(false);
        controls.SetEnabled(false);
        Pass(2);
        stick.Object().SetActive(true);
        controls.SetEnabled(true);
        Pass(0.5f);
        EXPECT_LT(glm::distance(SharedValues::stickDirection.Value(), Normalized(pull)), 0.01f) << pull.x;
        Release();
    }
}

TEST_F(JoystickTest, FollowsTheFingerThatHoldsItWhateverOthersDo) {
    constexpr int kOther = 7;
    const auto expectRight = [&] {
        EXPECT_EQ(stick.Direction(), Vec2(1, 0));
        EXPECT_LT(glm::distance(stick.background->CenterOnScreen(), {300, 700}), 1);
    };
    Press({300, 700});
    Move({460, 700});
    Pass(1.1f);  // a thumb that holds its direction lies as still as a resting hand
    Press({800, 300}, kOther);
    expectRight();
    Move({600, 100}, kOther);
    expectRight();
    Release(kOther);
    expectRight();
    Release();
    EXPECT_EQ(stick.Direction(), Vec2(0));
}

TEST_F(JoystickTest, AThumbThatComesAsAnotherIsLiftedStandsUntilItPulls) {
    Create("controls").AddComponent<PlayerControls2>().SetEnabled(true);
    Press({300, 700}, 1);
    Move({460, 700}, 1);
    EXPECT_EQ(SharedValues::stickSpeed.Value(), 1);
    Input::Press(2, Place({800, 700}));
    Release(1);
    Move({805, 700}, 2);
    EXPECT_EQ(SharedValues::stickSpeed.Value(), 0);
}

// The resting finger may belong to the hand that holds the screen.
TEST_F(JoystickTest, AFingerThatOnlyRestsKeepsNoOtherFromSteering) {
    constexpr int kResting = 7;
    Create("controls").AddComponent<PlayerControls2>().SetEnabled(true);
    const auto expectRun = [this](float right) {
        Pass(0.5f);
        EXPECT_LT(glm::distance(SharedValues::stickDirection.Value(), {right, 0}), 0.01f);
        EXPECT_LT(glm::distance(stick.Direction(), {right, 0}), 0.01f);
    };
    Press({1000, 300}, kResting);
    Move({1000, 330}, kResting);
    for (const int thumb : {1, 2}) {
        Press({300, 700}, thumb);
        Move({460, 700}, thumb);
        expectRun(1);
        Release(thumb);
        Steering::Current().ForgetAll();                                  // as a puzzle does
        Move({1000, 330 + 25.0f * static_cast<float>(thumb)}, kResting);  // the resting hand relaxes
        expectRun(0);
    }
    Press({300, 700}, 3);
    Move({840, 380}, kResting);
    expectRun(-1);
    Release(3);
    expectRun(-1);
    Release(kResting);
    expectRun(0);
}

TEST_F(JoystickTest, OneThumbGoesOnWhenTheOtherIsLifted) {
    Press({300, 700}, 1);
    Move({460, 700}, 1);
    Press({800, 700}, 2);
    Move({760, 700}, 2);
    Release(1);
    Pass(0.1f);
    EXPECT_LT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AHandThatSettlesBesideAThumbSteersNotWhenThatIsLifted) {
    Press({300, 700}, 1);
    Move({460, 700}, 1);
    Press({900, 300}, 2);
    Move({916, 300}, 2);
    Release(1);
    Pass(0.1f);
    EXPECT_EQ(stick.Direction(), Vec2(0));
}

TEST_F(JoystickTest, AThumbTakesItFromAHandThatSlippedAndLiesStill) {
    Press({900, 300}, 1);
    Pass(1.1f);
    Move({780, 300}, 1);
    EXPECT_LT(stick.Direction().x, 0);
    Pass(3.1f);
    Press({300, 700}, 2);
    Move({350, 700}, 2);
    EXPECT_LT(stick.Direction().x, 0);
    Move({400, 700}, 2);
    EXPECT_GT(stick.Direction().x, 0);
    Pass(2);
    Move({780, 302}, 1);
    EXPECT_GT(stick.Direction().x, 0);
    Release(2);
    Pass(0.1f);
    EXPECT_EQ(stick.Direction(), Vec2(0)) << "he runs on by the hand";
}

TEST_F(JoystickTest, AThumbThatPulledTooSoonTakesItOnceTheHandHasLainStill) {
    Press({900, 300}, 1);
    Pass(1.1f);
    Move({780, 300}, 1);
    Pass(1.1f);
    Press({300, 700}, 2);
    Move({400, 700}, 2);
    EXPECT_LT(stick.Direction().x, 0);
    Pass(2);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AHandThatSlippedALittleDoesNotSteerOnWhenTheThumbIsLifted) {
    Press({900, 300}, 1);
    Pass(1.1f);
    Move({830, 300}, 1);
    Press({300, 700}, 2);
    Move({400, 700}, 2);
    EXPECT_GT(stick.Direction().x, 0) << "it pulls farther";
    Pass(3.1f);
    Release(2);
    Pass(0.1f);
    EXPECT_EQ(stick.Direction(), Vec2(0));
}

TEST_F(JoystickTest, AThumbThatWaitedBeforeItRanKeepsItFromAHandThatSlides) {
    Press({300, 700}, 1);
    Pass(2);
    Move({460, 700}, 1);
    Pass(1.5f);
    Press({1000, 300}, 2);
    Move({900, 300}, 2);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AThumbThatWaitedBeforeItRanGoesOnOnceAnotherFingerHasSwiped) {
    Press({300, 700}, 1);
    Pass(2);
    Move({460, 700}, 1);
    Pass(3.1f);
    Press({1000, 300}, 2);
    Move({900, 300}, 2);
    Release(2);
    Pass(0.1f);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AThumbTakesItFromAHandThatSlippedAndTrembles) {
    Press({900, 300}, 1);
    Pass(1.1f);
    for (int tick = 0; tick < InTicks(4); ++tick) Move({tick % 60 < 30 ? 780 : 794, 300}, 1);
    Press({300, 700}, 2);
    Move({400, 700}, 2);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AThumbGoesOnWhenAnotherThatPulledFartherIsLifted) {
    Press({300, 700}, 1);
    Move({365, 700}, 1);
    Press({800, 700}, 2);
    Move({640, 700}, 2);
    EXPECT_LT(stick.Direction().x, 0);
    Release(2);
    Pass(0.1f);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, AThumbThatCreptOutKeepsItFromAFingerThatSlips) {
    Press({300, 700}, 1);
    for (const float way : {20, 40, 60, 80}) {
        Move({300 + way, 700}, 1);
        Pass(1.1f);
    }
    Press({800, 700}, 2);
    Move({750, 700}, 2);
    EXPECT_GT(stick.Direction().x, 0);
}

TEST_F(JoystickTest, ComesUpUnderNoHandThatOnlyShiftedWhileItWasAway) {
    stick.Object().SetActive(false);
    Press({900, 300});
    for (const float way : {40, 80, 120}) {
        Move({900 + way, 300});
        Pass(1.1f);
    }
    stick.Object().SetActive(true);
    Pass(0.1f);
    Move({980, 300});
    EXPECT_FALSE(stick.Appeared());
    Move({900, 300});
    EXPECT_TRUE(stick.Appeared());
}

TEST_F(JoystickTest, AThumbThatRestedWhileItWasAwayIsHeardWheneverItPulls) {
    for (int pause = 0; pause < 10; ++pause) {
        stick.Object().SetActive(false);
        Press({300, 700});
        Pass(2);
        stick.Object().SetActive(true);
        Pass(0.1f * static_cast<float>(pause));
        for (int way = 0; way < 65; way += 2) Move({300, 700 + way});
        EXPECT_GT(stick.Direction().y, 0) << pause;
        Release();
    }
}

TEST_F(JoystickTest, ComesBackUnderAThumbThatPulledLongAgoAndUnderNoneThatCameBack) {
    for (const bool comesBack : {false, true}) {
        stick.Object().SetActive(false);
        Press({300, 700});
        for (int way = 0; way <= 200; way += 10) {
            Move({300 + way, 700});
            Pass(0.1f);
        }
        if (comesBack) Move({300, 700});
        Pass(1.2f);
        stick.Object().SetActive(true);
        Pass(0.1f);
        EXPECT_EQ(stick.Direction().x, comesBack ? 0 : 1);
        Release();
    }
}

TEST_F(JoystickTest, OfTheNextLevelWaitsUntilAThumbThatStandsPulls) {
    Press({300, 700});
    stick.Object().SetActive(false);
    Pass(0.1f);
    const FloatingJoystick& next = AddJoystick(canvasPart.Rectangle());
    Pass(2);
    EXPECT_FALSE(next.Appeared());
    Move({320, 700});
    EXPECT_TRUE(next.Appeared()) << "he steers on: it needs no long pull";
}

TEST_F(JoystickTest, WhoAimsDoesNotSteerByThatAfterwards) {
    Image& scope = AddBox(canvas, "scope", {540, 960}, {1080, 1920});
    Press({300, 700});
    Steering::Current().ForgetAll();
    world.Tick();
    Move({600, 700});
    scope.Object().SetActive(false);
    world.Tick();
    Move({630, 700});
    EXPECT_FALSE(Steering::Current().Who());
    Move({700, 700});
    EXPECT_TRUE(Steering::Current().Who()) << "by what he does from then on";
}

TEST_F(JoystickTest, WhoScrollsAListDoesNotSteerByThatWhenItIsGone) {
    ScrollView& list = AddBox(canvas, "list", {540, 960}, {1080, 1920}).Object().AddComponent<ScrollView>();
    list.content = &AddRect(list, "content").Attach({0.5f, 1}).SetSizeDelta({1080, 4000});
    Press({300, 700});
    Move({300, 900});
    list.Object().SetActive(false);
    Move({300, 1100});
    EXPECT_FALSE(Steering::Current().Who());
}

TEST_F(JoystickTest, AThumbThatPullsOnAKeyOfAClosingWindowSteersOnceTheKeyIsGone) {
    Button& key = AddBox(canvas, "key", {300, 700}, {200, 200}).Object().AddComponent<Button>();
    Press({300, 700});
    Move({300, 900});
    EXPECT_FALSE(Steering::Current().Who());
    key.Object().SetActive(false);
    world.Tick();
    EXPECT_TRUE(Steering::Current().Who());
}

// The shop begins like a level, but the player can't steer in it: no joystick may come up there.
TEST_F(JoystickTest, OfTheNextLevelComesUpUnderWhoSteersOnceItMayBeTouched) {
    Press({300, 700});
    Move({300, 850});
    const FloatingJoystick& next = AddJoystick(canvasPart.Rectangle());
    Image& cover = AddBox(canvas, "cover", {540, 960}, {1080, 1920});
    Pass(0.1f);
    EXPECT_FALSE(next.Appeared());
    cover.Object().SetActive(false);
    Pass(0.1f);
    EXPECT_TRUE(next.Appeared());
}

TEST_F(JoystickTest, AThumbTakesItFromAHandThatCameFirstAndShifted) {
    Press({900, 300}, 7);
    Move({960, 300}, 7);
    Press({300, 700}, 1);
    EXPECT_GT(stick.Direction().x, 0) << "it may be a thumb that creeps";
    Move({140, 700}, 1);
    Pass(0.1f);
    EXPECT_EQ(stick.Direction(), Vec2(-1, 0));
}

TEST_F(JoystickTest, SnapsToItsAxes) {
    stick.snapX = stick.snapY = true;
    Press({540, 900});
    struct Case {
        float degrees;  // from straight up, to the right
        Vec2 direction;
    };
    for (const Case& c : {Case{0, {0, 1}}, Case{20, {0, 1}}, Case{25, {1, 1}}, Case{65, {1, 1}},
                          Case{70, {1, 0}}, Case{110, {1, 0}}, Case{-135, {-1, -1}}, Case{-170, {0, -1}}}) {
        const Vec3 way = Yaw(c.degrees) * kForward * 150.0f;
        Move(Vec2(540, 900) + Vec2(way.x, way.z));
        EXPECT_EQ(stick.Direction(), c.direction) << c.degrees;
    }
    stick.axisOptions = AxisOptions::Horizontal;
    Move({545, 1040});
    EXPECT_EQ(stick.Direction(), Vec2(1, 0));
}

}  // namespace
}  // namespace game
