#include "game/spare/screens/appearing.h"

#include "engine/canvas/text.h"
#include "engine/render/effects/particle_system.h"
#include "game/spare/screens/happy_text.h"
#include "game/spare/screens/variable_changer.h"
#include "game/ui/hud/text_announcer.h"
#include "support/hud_test.h"

using namespace game;

TEST_F(HudTest, PraiseStandsOverWhatWasDone) {
    UIHappyText& praise = Create("praise").AddComponent<UIHappyText>([this](UIHappyText& part) {
        part.cam = Camera::Main();
        part.announcer = UITextAnnouncer::instance;
        part.canvasRect = part.announcer->Object().Rectangle();
        part.effect = &Create("stars").AddComponent<ParticleSystem>();
    });
    Pass(2.1f);
    praise.PlaceText({3, 0, 0}, false, "LOOK");
    EXPECT_EQ(praise.effect->Object().Position().x, 3);
    praise.PlaceText(true);
    const Text& first = *praise.announcer->texts[0];
    EXPECT_EQ(first.text, "LOOK");
    EXPECT_GT(first.Rectangle().AnchoredPosition().x, 50);
    EXPECT_NEAR(first.Rectangle().AnchoredPosition().y, 0, 1);
    EXPECT_FALSE(praise.announcer->texts[1]->text.empty());
}

TEST_F(HudTest, NumbersStepBetweenTheirBounds) {
    VariableChanger& changer = Create("changer").AddComponent<VariableChanger>([](VariableChanger& part) {
        part.max = 3;
        part.cycled = true;
    });
    const auto steps = [&](void (VariableChanger::*step)(), int count) {
        std::string values;
        while (count-- > 0) {
            (changer.*step)();
            values += std::to_string(changer.variable.Value());
        }
        return values;
    };
    EXPECT_EQ(steps(&VariableChanger::Increase, 3), "120");
    EXPECT_EQ(steps(&VariableChanger::Decrease, 2), "32");
    changer.cycled = false;
    EXPECT_EQ(steps(&VariableChanger::Increase, 2), "33");
    EXPECT_EQ(steps(&VariableChanger::Decrease, 4), "2100");
}
