#include "templates/screens/rewards/reward_widget.h"
#include "game/base/routines.h"
#include "support/menu_test.h"

using namespace game;

class RewardWidgetTest : public MenuTest {
protected:
    RewardWidgetTest() {
        addWindows = [this](SceneObject& windows) {
            for (RewardWidget*& widget : widgets)
                widget = &AddRewardWidget(AddRect(*windows.Rectangle(), "Reward").SetSizeDelta({200, 90}));
            pack = &AddRewardWidget<RewardWidgetWithPrefix>(AddRect(*windows.Rectangle(), "Pack"));
        };
        StartLevel();
    }
    RewardWidget* widgets[2] = {};
    RewardWidgetWithPrefix* pack = nullptr;
};

TEST_F(RewardWidgetTest, CountsDownAsItsOwnItemFliesAway) {
    for (RewardWidget* widget : widgets) widget->SetDataAndIcon({RewardType::Money, 12});
    const RoutineHandle flying =
        CoroutineHost::instance->StartRoutine(widgets[1]->FlyAway(CurrencyAnimations::Circle));
    Pass(3);
    EXPECT_FALSE(flying.Running());
    EXPECT_EQ(widgets[0]->amountText->text, "12") << "an equal one stays";
    EXPECT_EQ(widgets[1]->amountText->text, "0");

    widgets[1]->Fade();
    Pass(0.5f);
    EXPECT_FLOAT_EQ(widgets[1]->canvasGroup->alpha, 0);
    widgets[1]->SetDataOnly({RewardType::Tokens, 5});
    EXPECT_FLOAT_EQ(widgets[1]->canvasGroup->alpha, 1);
    EXPECT_EQ(widgets[1]->amountText->text, "5");
}

TEST_F(RewardWidgetTest, PrefixStandsBeforeTheAmount) {
    pack->textPrefix = "x";
    pack->SetDataAndIcon({RewardType::Gems, 40});
    EXPECT_EQ(pack->amountText->text, "x40");
}
