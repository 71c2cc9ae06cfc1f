#include "engine/input/input.h"

#include <algorithm>

#include "engine/core/error.h"
#include "engine/input/input_script.h"
#include "support/world_test.h"

using namespace engine;

namespace {
class InputTest : public WorldTest {
protected:
    InputTest() { Input::SetScreen({1000, 2000}); }

    static Touch Only() {
        EXPECT_EQ(Input::Touches().size(), 1u);
        return Input::Touches().empty() ? Touch() : Input::Touches().front();
    }
    void ExpectTick(TouchPhase phase, Vec2 position, Vec2 change) {
        world.Tick();
        const Touch touch = Only();
        EXPECT_EQ(touch.phase, phase);
        EXPECT_NEAR(glm::distance(touch.position, position), 0, 0.01f);
        EXPECT_NEAR(glm::distance(touch.change, change), 0, 0.01f);
    }
};
}  // namespace

TEST_F(InputTest, TouchPassesThroughItsPhasesWithTheChangeOfEachTick) {
    Input::Press(0, {0.5f, 0.25f});
    ExpectTick(TouchPhase::Began, {500, 1500}, {0, 0});
    EXPECT_TRUE(Input::MouseDown());
    ExpectTick(TouchPhase::Stationary, {500, 1500}, {0, 0});
    EXPECT_TRUE(Input::MouseHeld() && !Input::MouseDown());
    Input::Move(0, {0.6f, 0.25f});
    Input::Move(0, {0.6f, 0.5f});
    ExpectTick(TouchPhase::Moved, {600, 1000}, {100, -500});
    Input::Move(0, {0.7f, 0.5f});
    Input::Release(0);
    ExpectTick(TouchPhase::Ended, {700, 1000}, {100, 0});
    EXPECT_TRUE(Input::MouseUp() && !Input::MouseHeld());
    world.Tick();
    EXPECT_TRUE(Input::Touches().empty());
}

// Each drawn frame reports the finger once and then runs the ticks that became due: at 60 frames a second one
// and two by turns.
TEST_F(InputTest, ATickFindsTheFingerWhereItWasThenHoweverOftenPicturesCome) {
    constexpr float kWay = 10;  // pixels a tick
    const std::vector<float> ticksFromPictureToPicture[] = {
        {3}, {1.5f}, {1.25f}, {1}, {0.75f}, {0.625f}, {0.4f, 2.9f, 1.2f, 1.7f, 0.1f}};
    for (const std::vector<float>& pauses : ticksFromPictureToPicture) {
        SCOPED_TRACE(pauses.front());
        Input::Press(1, {0, 0.5f});
        world.Tick();
        float now = 0, played = 0;
        const auto show = [&](size_t picture, float place, const auto& expectTick) {
            now += pauses[picture % pauses.size()];
            Input::Move(1, {place / 1000, 0.5f});
            for (; played + 1 <= now; ++played) {
                Input::SetLead(now - played - 1);
                world.Tick();
                expectTick();
            }
        };
        size_t picture = 0;
        for (; picture < 20; ++picture)
            show(picture, (now + pauses[picture % pauses.size()]) * kWay,
                 [&] { EXPECT_NEAR(Only().change.x, kWay, 0.01f); });
        const float stopped = now * kWay;
        for (; picture < 50; ++picture)
            show(picture, stopped, [&] { EXPECT_LE(Only().position.x, stopped + 0.01f); });
        EXPECT_NEAR(Only().position.x, stopped, 0.01f);

        Input::SetLead(2);
        Input::Move(1, {0.9f, 0.5f});
        Input::Release(1);
        ExpectTick(TouchPhase::Ended, {900, 1000}, {900 - stopped, 0});
        Input::SetLead(0);
        world.Tick();
    }
}

TEST_F(InputTest, TapsFasterThanATickAreSeenWhole) {
    for (int i = 0; i < 2; ++i) {
        Input::Press(0, {0.5f, 0.5f});
        Input::Release(0);
        Input::PressKey("Escape");
        Input::PressKey("Escape");  // the repetition of a held key
        Input::ReleaseKey("Escape");
    }
    std::vector<TouchPhase> phases;
    int keyDowns = 0, keyUps = 0, tapsInARow = 0;
    for (int tick = 0; tick < 10; ++tick) {
        world.Tick();
        for (const Touch& touch : Input::Touches()) {
            phases.push_back(touch.phase);
            tapsInARow = touch.tapCount;
        }
        keyDowns += Input::KeyDown("Escape");
        keyUps += Input::KeyUp("Escape");
    }
    const auto changes = std::ranges::count_if(phases, [](auto p) { return p != TouchPhase::Stationary; });
    EXPECT_EQ(changes, 4);
    EXPECT_EQ(std::ranges::count(phases, TouchPhase::Began), 2);
    EXPECT_EQ(keyDowns, 2);
    EXPECT_EQ(keyUps, 2);
    EXPECT_EQ(tapsInARow, 2);

    Input::Press(0, {0.8f, 0.5f});
    world.Tick();
    EXPECT_EQ(Only().tapCount, 1) << "elsewhere another row begins";
}

// On a touch screen each finger has a number of its own, and none is 0.
TEST_F(InputTest, TheLastFingerToComeDownIsTheMouse) {
    const auto expect = [this](bool down, bool held, bool up, Vec2 place) {
        world.Tick();
        EXPECT_EQ(std::tuple(Input::MouseDown(), Input::MouseHeld(), Input::MouseUp()),
                  std::tuple(down, held, up));
        EXPECT_EQ(Input::MousePosition(), place);
    };
    Input::Press(1, {0.5f, 0.5f});  // a thumb that rests
    expect(true, true, false, {500, 1000});
    Input::Press(2, {0.25f, 0.5f});
    expect(true, true, false, {250, 1000});
    Input::Move(1, {0.75f, 0.5f});
    Input::Move(2, {0.25f, 0.25f});
    Input::Move(0, {0, 0});
    expect(false, true, false, {250, 1500});
    Input::Release(2);
    Input::Press(3, {0.5f, 0.25f});
    expect(false, false, true, {250, 1500});
    expect(true, true, false, {500, 1500});
    Input::Release(3);
    expect(false, false, true, {500, 1500});
    Input::Move(0, {0, 0});
    expect(false, false, false, {0, 2000});
}

TEST_F(InputTest, LettingGoCancelsTouchesAndLiftsKeys) {
    Input::Press(3, {0, 0});
    Input::PressKey("A");
    world.Tick();
    EXPECT_TRUE(Input::KeyHeld("A"));
    Input::LetGo();
    world.Tick();
    EXPECT_EQ(Only().phase, TouchPhase::Canceled);
    EXPECT_TRUE(Input::KeyUp("A") && !Input::KeyHeld("A"));
    world.Tick();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, ScriptPlaysItsActsAtTheirTicks) {
    InputScript script = InputScript::Parse(
        "# walk\n"
        "2 press 0.5 0.8\n"
        "\n"
        "3 move 0.6 0.7   # to the right\r\n"
        "5 release\n"
        "6 key Left Ctrl\n",
        "walk.txt");
    std::vector<std::string> seen;
    for (int tick = 1; tick <= 8; ++tick) {
        script.Feed(tick);
        world.Tick();
        std::string line = Input::KeyDown("Left Ctrl") ? "down" : Input::KeyUp("Left Ctrl") ? "up" : "";
        for (const Touch& touch : Input::Touches())
            line = std::to_string(static_cast<int>(touch.phase)) + " " +
                   std::to_string(std::lround(touch.position.x));
        seen.push_back(line);
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"", "0 500", "1 600", "2 600", "3 600", "down", "up", ""}));
    EXPECT_TRUE(script.Finished());
    EXPECT_EQ(script.LastTick(), 6);
}

TEST(InputScriptTest, ErrorsNameFileLineAndWhatWasExpected) {
    const struct {
        const char* text;
        const char* message;
    } cases[] = {
        {"5 release\nten press 0 0", "x.txt: line 2: expected a tick from 1 to 1000000000, not 'ten'"},
        {"0 release", "x.txt: line 1: expected a tick from 1 to 1000000000, not '0'"},
        {"9223372036854775800 release",
         "x.txt: line 1: expected a tick from 1 to 1000000000, not '9223372036854775800'"},
        {"5 release\n4 release", "x.txt: line 2: expected a tick not before 5"},
        {"1 jump", "x.txt: line 1: expected press, move, release or key, not 'jump'"},
        {"1", "x.txt: line 1: expected press, move, release or key, not ''"},
        {"1 press 0.5",
         "x.txt: line 1: expected a place such as '0.5 0.8', in parts of the window from 0 to 1"},
        {"1 move 500 800",
         "x.txt: line 1: expected a place such as '0.5 0.8', in parts of the window from 0 to 1"},
        {"1 key Escpae", "x.txt: line 1: expected the name of a key, such as Escape, not 'Escpae'"},
        {"1 release 0.5", "x.txt: line 1: expected nothing more, not '0.5'"},
    };
    for (const auto& [text, message] : cases) {
        try {
            InputScript::Parse(text, "x.txt");
            ADD_FAILURE() << "accepted: " << text;
        } catch (const DataError& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
    EXPECT_THROW(InputScript::Read("/no/such/file"), DataError);
    EXPECT_THROW(InputScript::Read("/tmp"), DataError);
}
