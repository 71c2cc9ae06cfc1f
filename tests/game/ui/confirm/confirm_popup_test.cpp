#include "game/ui/confirm/confirm_popup.h"

#include "engine/canvas/text.h"
#include "game/widgets/button.h"
#include "support/menu_test.h"

namespace game {
namespace {

class ConfirmPopup : public MenuTest {
protected:
    void Ask(bool toggleVisible = true) {
        ConfirmPopupController::instance->Show(
            {.Header = "SPEND?", .Message = "SURE?", .Cost = 20, .ToggleVisible = toggleVisible},
            [this](ConfirmPopupResult result) { answers.push_back(result); });
        Pass(0.5f);
    }
    static UIConfirmPopup& Popup() { return Get<UIConfirmPopup>(); }

    std::vector<ConfirmPopupResult> answers;
};

TEST_F(ConfirmPopup, AnswersOnceHoweverOftenItIsTapped) {
    StartLevel();
    Ask();
    EXPECT_EQ(Popup().costText->text, "20");
    Tap(*Popup().toggle);
    Tap(*Popup().toggle);
    Tap(*Popup().toggle);
    for (int i = 0; i < 4; ++i) Tap(*Popup().confirmButton);
    Tap(*Popup().closeButton);
    Pass(1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0].IsConfirmed);
    EXPECT_FALSE(answers[0].IsShowAgainToggleEnabled);
    EXPECT_FALSE(IsOpen<UIConfirmPopup>());

    Ask(false);
    EXPECT_FALSE(Popup().toggleRoot->ActiveSelf());
    Tap(*Popup().closeButton);
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_FALSE(answers[1].IsConfirmed);
    EXPECT_TRUE(answers[1].IsShowAgainToggleEnabled);
}

}  // namespace
}  // namespace game
