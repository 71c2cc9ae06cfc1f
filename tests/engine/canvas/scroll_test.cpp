#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/rect_parts.h"
#include "engine/canvas/scroll_view.h"
#include "support/canvas_test.h"

using namespace engine;

namespace {
// A view of 400 x 400 around (500, 500) on content that is 1200 canvas units high.
class ScrollTest : public CanvasTest {
protected:
    ScrollTest() {
        view.content = &content;
        view.SetNormalizedPosition({0, 1});
    }
    float Position() const { return view.NormalizedPosition().y; }

    ScrollView& view = AddBox(canvas, "view", {500, 500}, {400, 400}).Object().AddComponent<ScrollView>();
    RectTransform& content = AddRect(view, "content").Attach({0.5f, 1}).SetSizeDelta({400, 1200});
};
}  // namespace

TEST_F(ScrollTest, FollowsTheFingerThenGlidesOut) {
    EXPECT_FLOAT_EQ(Position(), 1);
    Press({500, 480});
    Move({500, 500});
    EXPECT_TRUE(view.Dragging());
    for (int i = 1; i <= 10; ++i) Move({500.0f, 500.0f + static_cast<float>(i) * 10});
    EXPECT_NEAR(Position(), 1 - 100 / 800.0f, 0.01f);
    EXPECT_GT(view.Velocity().y, 300);
    Release();
    const float released = Position();
    Pass(0.3f);
    EXPECT_LT(Position(), released - 0.05f);
    Pass(10);
    EXPECT_EQ(view.Velocity().y, 0);
    EXPECT_GE(Position(), 0);
}

TEST_F(ScrollTest, FollowsAFlickOfWhichASlowPictureHearsAtOnce) {
    Input::Press(0, Place({500, 400}));
    Input::Move(0, Place({500, 600}));
    Input::Release(0);
    Pass(1);
    EXPECT_NEAR(Position(), 1 - 200 / 800.0f, 0.03f);
}

TEST_F(ScrollTest, BetweenTwoTicksItIsDrawnOnItsWayHeldOrLetGo) {
    world.SetDrawPart(0.25f);
    const auto expectWay = [this](float before) {
        const float way = content.AnchoredPosition().y - before;
        EXPECT_GT(way, 3);
        EXPECT_NEAR(RectParts::WayToGo(content).y, way * 0.75f, 0.01f);
    };
    Press({500, 400});
    Move({500, 420});
    Move({500, 430});
    for (float y = 440; y <= 500; y += 10) {
        const float before = content.AnchoredPosition().y;
        Move({500, y});
        expectWay(before);
    }
    Input::Release(0);
    for (int tick = 0; tick < 5; ++tick) {
        const float before = content.AnchoredPosition().y;
        world.Tick();
        expectWay(before);
    }
    Press({500, 400});
    EXPECT_EQ(RectParts::WayToGo(content), Vec2(0));
    view.SetNormalizedPosition({0, 0});
    world.Tick();
    EXPECT_EQ(RectParts::WayToGo(content), Vec2(0)) << "a jump has no way";
}

TEST_F(ScrollTest, TwoFingersMoveItAsOneDoes) {
    Press({500, 400}, 1);
    Press({500, 600}, 2);
    float last = Position();
    for (float way = 10; way <= 120; way += 10)
        for (const auto& [finger, start] : {std::pair(1, 400.0f), {2, 600.0f}}) {
            Move({500, start + way}, finger);
            EXPECT_NEAR(Position(), last, 30 / 800.0f) << "it leaps to finger " << finger;
            last = Position();
        }
    EXPECT_NEAR(last, 1 - 110 / 800.0f, 20 / 800.0f);
    Release(1);
    EXPECT_TRUE(view.Dragging()) << "the other goes on";
    Release(2);
    EXPECT_FALSE(view.Dragging());
}

TEST_F(ScrollTest, PulledPastItsEndItComesBack) {
    Press({500, 500});
    Move({500, 480});
    Move({500, 300});
    EXPECT_GT(Position(), 1);
    EXPECT_LT(Position(), 1 + 180 / 800.0f) << "it resists";
    Release();
    Pass(1.5f);
    EXPECT_FLOAT_EQ(Position(), 1);

    view.elasticity = 0;
    Press({500, 500});
    Move({500, 480});
    Move({500, 300});
    EXPECT_FLOAT_EQ(Position(), 1) << "a stiff one stops dead";
}

TEST_F(ScrollTest, WheelTouchAndTween) {
    Input::Move(0, Place({500, 500}));
    Input::TurnWheel({0, -2});
    world.Tick();
    EXPECT_NEAR(Position(), 1 - 240 / 800.0f, 0.001f);
    Input::TurnWheel({0, 100});
    world.Tick();
    EXPECT_FLOAT_EQ(Position(), 1);

    tween::ScrollTo(view, {0, 0.5f}, 0.2f);
    Pass(0.3f);
    EXPECT_NEAR(Position(), 0.5f, 0.001f);
    view.SetVelocity({0, 900});
    Pass(0.1f);
    Press({500, 500});
    EXPECT_EQ(view.Velocity().y, 0) << "a touch stops it";
}

TEST_F(ScrollTest, ContentThatFitsStaysAtTheTop) {
    content.SetSizeDelta({400, 100});
    Pass(1);
    EXPECT_NEAR(content.Object().Position().y, 700, 0.5f);
}
