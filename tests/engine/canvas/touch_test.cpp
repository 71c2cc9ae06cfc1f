#include "engine/canvas/button.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_system.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text.h"
#include "support/allocation_counter.h"
#include "support/canvas_test.h"

using namespace engine;

namespace {

// Writes down the touches that it receives.
class Recorder : public Component, public PointerHandler, public DragHandler {
public:
    std::string events;
    void OnPointerDown(const PointerEvent&) override { events += "down "; }
    void OnPointerUp(const PointerEvent&) override { events += "up "; }
    void OnPointerExit(const PointerEvent&) override { events += "exit "; }
    void OnPointerClick(const PointerEvent&) override { events += "click "; }
    void OnBeginDrag(const PointerEvent&) override { events += "begin "; }
    void OnDrag(const PointerEvent&) override { events += "drag "; }
    void OnEndDrag(const PointerEvent&) override { events += "end "; }
};

class Pressed : public Button {
public:
    std::string events;
    void OnPointerDown(const PointerEvent&) override { events += "down "; }
    void OnPointerUp(const PointerEvent&) override { events += "up "; }
    void OnPointerExit(const PointerEvent&) override { events += "exit "; }
    void OnPointerClick(const PointerEvent& event) override {
        events += "click ";
        Button::OnPointerClick(event);
    }
};

class TouchTest : public CanvasTest {
protected:
    // A button of 200 x 100 around the point.
    Pressed& AddButton(SceneObject& parent, Vec2 middle) {
        return AddBox(parent, "button", middle, {200, 100}).Object().AddComponent<Pressed>();
    }
    std::string HitAt(Vec2 point) {
        const SceneObject* hit = world.System<CanvasSystem>().Hit(point);
        return hit ? hit->Name() : "";
    }
};

}  // namespace

TEST_F(TouchTest, TheTopmostGraphicTakesTheTouchSeenOrNot) {
    AddBox(canvas, "below", {500, 500}, {400, 400});
    Image& above = AddBox(canvas, "above", {500, 500}, {200, 200});
    AddBox(above.Object(), "child", {200, 200}, {100, 100});  // around the upper right corner of `above`
    EXPECT_EQ(HitAt({500, 500}), "above");
    EXPECT_EQ(HitAt({620, 620}), "child") << "also outside its parent";
    EXPECT_EQ(HitAt({350, 500}), "below");
    EXPECT_EQ(HitAt({800, 500}), "");

    above.color = kClear;
    EXPECT_EQ(HitAt({500, 500}), "above") << "transparent ones block too";
    above.raycastTarget = false;
    EXPECT_EQ(HitAt({500, 500}), "below");
    EXPECT_EQ(HitAt({620, 620}), "child");
    canvas.Find("below")->SetAsLastSibling();
    EXPECT_EQ(HitAt({620, 620}), "below");
    canvas.Find("below")->SetActive(false);
    EXPECT_EQ(HitAt({500, 500}), "");

    SceneObject& cover = Create("cover");
    cover.AddComponent<Canvas>([](Canvas& c) { c.order = 5; });
    cover.AddComponent<TouchArea>();
    EXPECT_EQ(HitAt({620, 620}), "cover") << "the higher canvas comes first";
    cover.GetComponent<Canvas>()->order = -5;
    world.Tick();
    EXPECT_EQ(HitAt({620, 620}), "child");
}

TEST_F(TouchTest, TurnedAndScaledWidgetsAreTouchedWhereTheyAreSeen) {
    Image& box = AddBox(canvas, "box", {500, 500}, {200, 20});
    box.Object().SetLocalRotation(AngleAxis(90, kForward));
    EXPECT_EQ(HitAt({500, 590}), "box");
    EXPECT_EQ(HitAt({590, 500}), "");
    box.Object().SetLocalScale(2);
    EXPECT_EQ(HitAt({500, 690}), "box");
    box.Object().SetLocalScale(0);
    EXPECT_EQ(HitAt({500, 500}), "");
}

TEST_F(TouchTest, TapTellsTheListenersOnce) {
    Pressed& button = AddButton(canvas, {500, 500});
    AddBox(button.Object(), "icon", {20, 20}, {40, 40});  // a tap on it clicks the button
    int clicks = 0;
    button.Clicked.Add(nullptr, [&] { ++clicks; });
    Tap({420, 470});
    EXPECT_EQ(button.events, "down up click ");
    EXPECT_EQ(clicks, 1);
    Press({500, 500});
    Move({800, 500});
    Release();
    EXPECT_EQ(button.events, "down up click down exit up ");
    EXPECT_EQ(clicks, 1) << "it was lifted elsewhere";
    button.Clicked.Clear();
    Tap({500, 500});
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, ButtonThatCannotBeClickedFeelsTheFingerAndStaysSilent) {
    CanvasGroup& group = canvas.AddComponent<CanvasGroup>();
    Pressed& button = AddButton(canvas, {500, 500});
    const auto tap = [&] {
        button.events.clear();
        const int before = button.ClickCount();
        Tap({500, 500});
        return button.events + std::to_string(button.ClickCount() - before);
    };
    EXPECT_EQ(tap(), "down up click 1");
    button.SetInteractable(false);
    EXPECT_EQ(tap(), "down up click 0");
    button.SetInteractable(true);
    group.interactable = false;
    EXPECT_EQ(tap(), "down up click 0");
    group.interactable = true;
    group.blocksTouches = false;
    EXPECT_EQ(tap(), "0");
    group.SetEnabled(false);
    EXPECT_EQ(tap(), "down up click 1");
    button.SetEnabled(false);
    EXPECT_EQ(tap(), "0");
}

TEST_F(TouchTest, DragTakesThePressFromTheButtonUnderTheFinger) {
    Recorder& list = AddBox(canvas, "list", {500, 500}, {400, 400}).Object().AddComponent<Recorder>();
    Pressed& button = AddButton(list.Object(), {200, 200});
    Press({500, 500});
    Move({505, 500});
    EXPECT_EQ(button.events, "down ") << "a finger is never quite still";
    Move({505, 530});
    Move({505, 500});
    Release();
    EXPECT_EQ(button.events, "down up ");
    EXPECT_EQ(list.events, "begin drag drag end ");

    list.events.clear();
    Press({350, 350});
    Move({352, 350});
    Release();
    EXPECT_EQ(list.events, "down begin drag up click end ") << "one that feels both kinds drags at once";
}

TEST_F(TouchTest, ATapOnAListThatGlidesOnlyStopsIt) {
    ScrollView& list = AddBox(canvas, "list", {500, 500}, {400, 400}).Object().AddComponent<ScrollView>();
    list.content = &AddRect(list, "content").Attach({0.5f, 1}).SetSizeDelta({400, 40000});
    Pressed& button = AddButton(list.Object(), {200, 200});
    list.SetVelocity({0, 1000});
    Tap({500, 500});
    EXPECT_EQ(button.events, "");
    EXPECT_EQ(list.Velocity(), Vec2(0));
    for (const float hardlyMoves : {0.0f, 50.0f}) {
        button.events.clear();
        list.SetVelocity({0, hardlyMoves});
        Tap({500, 500});
        EXPECT_EQ(button.events, "down up click ");
    }
    list.SetVelocity({0, 1000});
    Press({500, 500});
    Move({500, 550});
    EXPECT_TRUE(list.Dragging()) << "or it is caught and dragged on";
}

TEST_F(TouchTest, FingersAreFeltApart) {
    Pressed& left = AddButton(canvas, {200, 500});
    Pressed& right = AddButton(canvas, {800, 500});
    Press({200, 500}, 0);
    Press({800, 500}, 1);
    Release(1);
    EXPECT_EQ(left.ClickCount(), 0);
    EXPECT_EQ(right.ClickCount(), 1);
    Release(0);
    EXPECT_EQ(left.ClickCount(), 1);
    Press({200, 500});
    Input::LetGo();
    world.Tick();
    EXPECT_EQ(left.events, "down up click down up ") << "cancelled";
}

TEST_F(TouchTest, AWidgetIsPressedByAFingerWhileItIsThere) {
    Pressed& button = AddButton(canvas, {500, 500});
    const auto pressed = [this] { return world.System<CanvasSystem>().PressedBy(0); };
    Press({300, 300});
    EXPECT_FALSE(pressed());
    Release();
    Press({500, 500});
    Move({300, 300});
    EXPECT_EQ(pressed(), &button.Object());
    button.Object().SetActive(false);
    EXPECT_FALSE(pressed());
    Release();
}

TEST_F(TouchTest, AFingerThatScrolledAListDragsItAlsoWhenItIsHidden) {
    Recorder& list = AddBox(canvas, "list", {500, 500}, {900, 900}).Object().AddComponent<Recorder>();
    Press({300, 300});
    Move({300, 400});
    list.Object().SetActive(false);
    EXPECT_TRUE(world.System<CanvasSystem>().Drags(0));
    Release();
}

TEST_F(TouchTest, MaskCutsTouchesOff) {
    Image& view = AddBox(canvas, "view", {500, 500}, {200, 200});
    AddBox(view.Object(), "content", {100, 100}, {600, 600});
    EXPECT_EQ(HitAt({700, 500}), "content");
    Mask& mask = view.Object().AddComponent<Mask>();
    EXPECT_EQ(HitAt({700, 500}), "");
    EXPECT_EQ(HitAt({550, 500}), "content");
    mask.inverse = true;
    EXPECT_EQ(HitAt({700, 500}), "content");
    EXPECT_EQ(HitAt({550, 500}), "") << "through the hole";
}

TEST_F(TouchTest, HandlerMayDestroyWhatWasTouched) {
    Pressed& button = AddButton(canvas, {500, 500});
    button.Clicked.Add(&button, [&] { Destroy(button.Object()); });
    Ref<Pressed> held(&button);
    Tap({500, 500});
    EXPECT_FALSE(held);
    Press({500, 500});
    Pressed& second = AddButton(canvas, {500, 500});
    Ref<Pressed> secondHeld(&second);
    Press({500, 500}, 1);
    Destroy(second.Object());
    world.Tick();
    Release(1);
    EXPECT_FALSE(secondHeld);
}

TEST_F(TouchTest, RoutineWaitsForTheClick) {
    Pressed& button = AddButton(canvas, {500, 500});
    int passed = 0;
    canvasPart.StartRoutine([&]() -> Routine {
        co_await ClickOn(button);
        passed = 1;
        co_await ClickOn(button);
        passed = 2;
    });
    world.Tick(5);
    EXPECT_EQ(passed, 0);
    Tap({500, 500});
    EXPECT_EQ(passed, 1) << "in the tick of the click, and not for the second wait";
    Destroy(button.Object());
    world.Tick(2);
    EXPECT_EQ(passed, 2) << "a button that is gone keeps nobody waiting";
}

TEST_F(TouchTest, SteadyTickAsksForNoMemory) {
    RectTransform& list = AddRect(canvas, "list").SetSizeDelta({800, 400});
    list.Object().AddComponent<Row>().fitSize = true;
    for (int i = 0; i < 20; ++i) {
        Pressed& button = AddButton(list.Object(), {100, 100});
        button.Object().AddChild("label").AddComponent<Text>().text = "a text longer than a short one";
        button.Object().Children().back()->AddComponent<FitText>();
    }
    Press({500, 500});
    Move({501, 500});
    const AllocationCounter allocations;
    for (int i = 0; i < 50; ++i) Move({500.0f + static_cast<float>(i % 5), 500});
    EXPECT_EQ(allocations.Count(), 0);
}
