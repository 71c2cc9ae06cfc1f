#include "templates/widgets/overlays.h"

#include "engine/canvas/canvas_system.h"
#include "game/ui/transition/transition.h"
#include "game/ui/transition/ui_tween_factory.h"
#include "game/widgets/blocker.h"
#include "game/widgets/lock.h"
#include "game/widgets/warning_fx.h"
#include "support/ui_test.h"

using namespace game;

namespace {
class OverlaysTest : public UiTest {
protected:
    bool Touchable() { return !world.System<CanvasSystem>().Hit({500, 900}); }
};
}  // namespace

TEST_F(OverlaysTest, BlockerIsASwitchAndAHoldLetsGoOfItsOwnOnly) {
    AddBlocker(world.ActiveScene());
    EXPECT_TRUE(UIBlocker::IsBlocking() && !Touchable());
    UIBlocker::Hide();
    EXPECT_TRUE(Touchable());
    {
        const UIBlocker::Hold hold;
        EXPECT_FALSE(Touchable());
    }
    EXPECT_TRUE(Touchable());
    // A routine that is stopped while it waits.
    RoutineHandle waiting = canvasPart.StartRoutine([]() -> Routine {
        const UIBlocker::Hold hold;
        co_await Seconds(100);
    });
    EXPECT_FALSE(Touchable());
    waiting.Stop();
    EXPECT_TRUE(Touchable());
    {
        const UIBlocker::Hold hold;
        UIBlocker::Show();
    }
    EXPECT_TRUE(UIBlocker::IsBlocking()) << "somebody else wants it now";
}

TEST_F(OverlaysTest, WarningPulsesFlashesAndStops) {
    AddWarning(world.ActiveScene());
    UIWarningFX& warning = *UIWarningFX::instance;
    world.Tick();
    const auto seen = [&] { return warning.Object().ActiveSelf(); };
    EXPECT_FALSE(seen());
    warning.PlayOnce();
    Pass(0.25f);
    EXPECT_GT(warning.image->Alpha(), 0.9f);
    Pass(0.3f);
    EXPECT_FALSE(seen());
    warning.Play();
    warning.PlayOnce();
    Pass(3);
    EXPECT_TRUE(seen()) << "the pulse goes on";
    warning.Stop();
    Pass(0.3f);
    EXPECT_FALSE(seen());
}

// More than three flashes a second can harm people who are sensitive to light.
TEST_F(OverlaysTest, WarningStaysLitUnderFire) {
    AddWarning(world.ActiveScene());
    UIWarningFX& warning = *UIWarningFX::instance;
    world.Tick();
    for (const bool pulses : {false, true}) {
        SCOPED_TRACE(pulses);
        if (pulses) warning.Play();
        for (int hit = 0; hit < 10; ++hit) {
            warning.PlayOnce();
            for (int tick = 0; tick < 25; ++tick, world.Tick())
                if (hit > 0) EXPECT_GT(warning.image->Alpha(), 0.8f) << hit;
        }
    }
    warning.Stop();
    Pass(0.3f);
    EXPECT_FALSE(warning.Object().ActiveSelf());
}

TEST_F(OverlaysTest, LockBreaksAndIsWholeAgain) {
    UILock& lock = AddLock(AddPlace({500, 500}));
    const Vec3 top = lock.lockTop->Object().LocalPosition(),
               bottom = lock.lockBottom->Object().LocalPosition();
    lock.StartRoutine(lock.UnlockAnimation());
    Pass(0.5f);
    EXPECT_GT(glm::distance(lock.lockTop->Object().LocalPosition(), top), 5);
    lock.StartRoutine(lock.UnlockAnimation());  // in the middle of the fall
    Pass(1.5f);
    EXPECT_EQ(lock.lockTop->Object().LocalPosition(), top);
    EXPECT_EQ(lock.lockBottom->Object().LocalPosition(), bottom);
    EXPECT_FALSE(lock.lockImage->Object().ActiveSelf() || lock.lockSplited->Object().ActiveSelf());
    EXPECT_EQ(lock.lockImage->Alpha(), 1);
}

TEST_F(OverlaysTest, LevelUncoversItselfAndIsCoveredForTheNext) {
    UITransition& transition = AddTransition(world.ActiveScene());
    float uncovered = 0, covered = 0;
    transition.EventOutEnd.Add(&canvas, [&] { uncovered = static_cast<float>(Time::Now()); });
    transition.EventInEnd.Add(&canvas, [&] { covered = static_cast<float>(Time::Now()); });
    EXPECT_TRUE(transition.blackness->Object().ActiveSelf());
    EXPECT_TRUE(Touchable()) << "who touches now wants to steer";
    const float start = static_cast<float>(Time::Now());
    Pass(0.8f);
    EXPECT_NEAR(uncovered - start, 0.63f, 0.04f);
    EXPECT_FALSE(transition.IsAnimating());

    const float leave = static_cast<float>(Time::Now());
    transition.In();
    EXPECT_FALSE(Touchable()) << "nobody opens a window on the way out";
    Pass(0.4f);
    EXPECT_TRUE(transition.blackness->Object().ActiveSelf() && transition.IsAnimating());
    Pass(0.2f);
    EXPECT_NEAR(covered - leave, 0.5f, 0.04f);
}

TEST_F(OverlaysTest, PanelsComeAndGoTheSameWay) {
    Image& panel = AddBox(canvas, "panel", {500, 500}, {100, 100});
    const UiTweenFactory::AlphaBackup<Graphic> alphas{{&panel, 0.8f}};
    const auto state = [&] {
        return std::tuple(panel.Object().ActiveSelf(), panel.Object().LocalScale().x, panel.Alpha());
    };
    UiTweenFactory::ScaleFadeActivation(panel, false, &alphas);
    Pass(0.25f);
    EXPECT_EQ(state(), std::tuple(false, 1.5f, 0.0f));
    UiTweenFactory::ScaleFadeActivation(panel, true, &alphas);
    Pass(0.25f);
    EXPECT_EQ(state(), std::tuple(true, 1.0f, 0.8f));
    UiTweenFactory::ChangeActivationWithOvershot(panel.Object(), false);
    Pass(0.25f);
    EXPECT_EQ(state(), std::tuple(false, 0.2f, 0.8f));
    UiTweenFactory::FadeGraphic(panel, true);
    Pass(0.25f);
    EXPECT_EQ(state(), std::tuple(true, 0.2f, 1.0f));
    Image& other = AddBox(canvas, "other", {500, 500}, {100, 100});
    EXPECT_ANY_THROW(UiTweenFactory::FadeGraphic(other, true, &alphas));
}
