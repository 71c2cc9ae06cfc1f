#include "engine/canvas/button.h"
#include "game/ui/window/ui_system.h"
#include "support/canvas_test.h"

using namespace game;

namespace {

class Shop final : public UIWindow {
public:
    void Init() override {}
    void Build() override {}
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override {
        Object().SetActive(true);
        co_return;
    }
    Routine HideAnimation() override { co_await Seconds(0.7f); }
};

class WindowTouchTest : public CanvasTest {
protected:
    static constexpr Vec2 kBuy{500, 500};

    WindowTouchTest() {
        SceneObject& window = AddRect(canvas, "shop").Stretch().Object();
        window.AddComponent<Shop>();
        AddBox(window, "buy", kBuy, {200, 200}).Object().AddComponent<Button>().Clicked.Add(&window, [this] {
            ++bought;
            if (afterPurchase) afterPurchase();
        });
        Create("windows").AddComponent<UISystem>();
        UISystem::Show<Shop>();
    }

    int bought = 0;
    std::function<void()> afterPurchase;
};

}  // namespace

TEST_F(WindowTouchTest, WhatIsBoughtWithATapIsNotPaidAgainWhileTheWindowCloses) {
    Tap(kBuy);
    EXPECT_EQ(bought, 1);
    afterPurchase = [] { UISystem::Hide<Shop>(); };
    for (int taps = 0; taps < 5; ++taps) Tap(kBuy);
    EXPECT_EQ(bought, 2);
    Pass(1);
    afterPurchase = nullptr;
    UISystem::Show<Shop>();
    Tap(kBuy);
    EXPECT_EQ(bought, 3) << "open again, it sells again";
}

TEST_F(WindowTouchTest, NoWindowTakesATapOnceTheNextSceneIsAskedFor) {
    world.SetSceneSource([](const std::string&) { return SceneRecipe{[](Scene&) {}}; });
    afterPurchase = [this] { world.LoadScene("next"); };
    // Two fingers, lifted in the same tick.
    Press(kBuy, 1);
    Press(kBuy + Vec2(20), 2);
    Input::Release(1);
    Release(2);
    EXPECT_EQ(bought, 1);
}
