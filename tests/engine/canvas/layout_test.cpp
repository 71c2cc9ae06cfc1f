#include "engine/canvas/row.h"
#include "engine/canvas/text.h"
#include "support/canvas_test.h"

using namespace engine;

namespace {
class LayoutTest : public CanvasTest {
protected:
    static void ExpectNear(Vec2 value, Vec2 expected, const char* what = "") {
        EXPECT_NEAR(value.x, expected.x, 0.01f) << what;
        EXPECT_NEAR(value.y, expected.y, 0.01f) << what;
    }
};
}  // namespace

TEST_F(LayoutTest, AnchorsPivotAndSizeGiveTheRectangle) {
    // In a parent of 400 x 200. Expected are the size, and the lower left corner measured from the parent's.
    const struct {
        const char* what;
        Vec2 anchorMin, anchorMax, pivot, position, delta, size, corner;
    } cases[] = {
        {"in the middle", {.5f, .5f}, {.5f, .5f}, {.5f, .5f}, {0, 0}, {100, 50}, {100, 50}, {150, 75}},
        {"from the upper right", {1, 1}, {1, 1}, {1, 1}, {-10, -20}, {100, 50}, {100, 50}, {290, 130}},
        {"stretched", {0, 0}, {1, 1}, {.5f, .5f}, {0, 0}, {-20, -40}, {380, 160}, {10, 20}},
        {"a bar on top", {0, 1}, {1, 1}, {.5f, 1}, {0, 0}, {0, 30}, {400, 30}, {0, 170}},
        {"stretched, pivot at the left", {0, 0}, {1, 0}, {0, 0}, {10, 5}, {-30, 40}, {370, 40}, {10, 5}},
        {"part of the parent", {.25f, .5f}, {.75f, 1}, {.5f, .5f}, {0, 0}, {0, 0}, {200, 100}, {100, 100}},
    };
    RectTransform& parent = AddRect(canvas, "parent").SetSizeDelta({400, 200}).SetPivot({0.3f, 0.9f});
    for (const auto& c : cases) {
        RectTransform& rect = AddRect(parent, c.what).SetAnchors(c.anchorMin, c.anchorMax).SetPivot(c.pivot);
        rect.SetSizeDelta(c.delta).SetAnchoredPosition(c.position);
        const auto corner = [&](RectTransform& r) {
            return Vec2(r.Object().ToWorld(Vec3(r.LocalRect().x, r.LocalRect().y, 0)));
        };
        ExpectNear(rect.Size(), c.size, c.what);
        ExpectNear(corner(rect) - corner(parent), c.corner, c.what);
        ExpectNear(rect.AnchoredPosition(), c.position, c.what);
    }
}

TEST_F(LayoutTest, CanvasStaysWholeOnEveryScreen) {
    RectTransform& rect = AddRect(canvas, "rect").Attach({1, 1}).SetAnchoredPosition({-100, -100});
    const struct {
        Vec2 screen;
        float scale;
        Vec2 size;
    } cases[] = {{{1080, 1920}, 1, {1080, 1920}},
                 {{540, 960}, 0.5f, {1080, 1920}},
                 {{1080, 2520}, 1, {1080, 2520}},
                 {{1920, 1080}, 0.5625f, {3413.33f, 1920}}};
    for (const auto& [screen, scale, size] : cases) {
        Input::SetScreen(screen);
        world.Tick();
        EXPECT_FLOAT_EQ(canvasPart.ScaleFactor(), scale);
        ExpectNear(canvasPart.Size(), size);
        ExpectNear({canvasPart.PixelRect().width, canvasPart.PixelRect().height}, screen);
        const Vec3 place = rect.Object().Position();
        ExpectNear(Vec2(place), screen - 100 * scale, "pixels of the screen");
        EXPECT_EQ(place.z, 0);
    }
}

TEST_F(LayoutTest, SafeColumnAvoidsNotchesAndStaysInTheMiddleOfWideWindows) {
    RectTransform& column = AddRect(canvas, "column");
    column.Object().AddComponent<SafeColumn>();
    Input::SetScreen({1080, 2400}, {0, 100, 1080, 2200});
    world.Tick();
    ExpectNear(column.Size(), {1080, 2200});
    ExpectNear(column.CenterOnScreen(), {540, 1200});
    Input::SetScreen({1920, 1080});
    world.Tick();
    ExpectNear(column.Size(), {1200, 1920});
    ExpectNear(column.CenterOnScreen(), {960, 540});
}

TEST_F(LayoutTest, PlaceFollowsTheObjectAndTheParent) {
    RectTransform& first = AddRect(canvas, "first").SetSizeDelta({200, 200});
    RectTransform& second = AddRect(canvas, "second").SetSizeDelta({600, 600}).SetAnchoredPosition({100, 0});
    RectTransform& child = AddRect(first, "child").SetAnchors({1, 1}).SetAnchoredPosition({10, 10});
    ExpectNear(Vec2(child.Object().Position()), {540 + 110, 960 + 110});
    first.SetSizeDelta({400, 200});
    ExpectNear(Vec2(child.Object().Position()), {540 + 210, 960 + 110}, "the parent grew");

    child.Object().SetPosition({540, 960, 0});
    ExpectNear(child.AnchoredPosition(), {-200, -100}, "moved through its object");
    child.Object().SetParent(&second.Object());
    ExpectNear(Vec2(child.Object().Position()), {540, 960}, "kept its place in the world");
    ExpectNear(child.AnchoredPosition(), {-400, -300});
    child.Object().SetParent(&first.Object(), false);
    ExpectNear(child.AnchoredPosition(), {-400, -300}, "kept its place in the parent");
    ExpectNear(Vec2(child.Object().Position()), {540 - 200, 960 - 200});
}

TEST_F(LayoutTest, LayoutHoldsInWhatIsNotAwakeYet) {
    const Template window{"window", [](SceneObject& object) {
                              AddRect(object, "bar").Stretch(10, 10).SetAnchors({0, 0}, {1, 0});
                              object.AddComponent<RectTransform>().Stretch();
                          }};
    canvas.SetActive(false);
    const SceneObject& made = world.Instantiate(window, &canvas);
    ExpectNear(made.Rectangle()->Size(), {1080, 1920});
    EXPECT_NEAR(made.Find("bar")->Rectangle()->Size().x, 1060, 0.01f);
}

TEST_F(LayoutTest, RowFollowsTheOrderOfTheTreeAndLeavesOutTheInactive) {
    RectTransform& rect = AddRect(canvas, "row").SetSizeDelta({1000, 100});
    Row& row = rect.Object().AddComponent<Row>();
    row.spacing = 10;
    row.align = {0, 0.5f};
    RectTransform* children[3];
    for (RectTransform*& child : children) child = &AddRect(rect, "child").SetSizeDelta({100, 50});
    const auto left = [&](int i) { return children[i]->Object().Position().x - 50 - 40; };
    world.Tick();
    EXPECT_FLOAT_EQ(left(0), 0);
    EXPECT_FLOAT_EQ(left(2), 220);
    children[2]->Object().SetSiblingIndex(0);
    children[0]->Object().SetActive(false);
    world.Tick();
    EXPECT_FLOAT_EQ(left(2), 0);
    EXPECT_FLOAT_EQ(left(1), 110);

    row.vertical = true;
    row.fitSize = true;
    row.padding = {5, 5, 20, 20};
    world.Tick();
    ExpectNear(rect.Size(), {110, 150});
    EXPECT_GT(children[2]->Object().Position().y, children[1]->Object().Position().y) << "from the top";
}

TEST_F(LayoutTest, RectangleFitsItsText) {
    RectTransform& rect = AddRect(canvas, "text");
    Text& text = rect.Object().AddComponent<Text>();
    rect.Object().AddComponent<FitText>().padding = {40, 0};
    text.text = "5";
    world.Tick();
    const float narrow = rect.Size().x;
    text.text = "5,000,000";
    world.Tick();
    EXPECT_GT(rect.Size().x, narrow * 2);
    EXPECT_FLOAT_EQ(rect.Size().x, text.PreferredSize().x + 40);
}
