#include "game/base/routines.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_flow.h"
#include "game/widgets/animation_speed.h"
#include "game/widgets/timer_widget.h"
#include "support/ui_test.h"

using namespace game;
using namespace std::chrono_literals;

TEST(PairTimeFormatterTest, WritesTheTwoLargestUnits) {
    using enum PairTimeFormatFlags;
    const struct {
        std::chrono::milliseconds span;
        PairTimeFormatFlags flags;
        const char* text;
    } cases[] = {
        {29h + 12min, None, "1d 5h"},
        {2h + 40s, None, "2h"},
        {2h + 40s, AppendZeroSecondaryValue, "2h 0m"},
        {45s, AppendZeroSecondaryValue, "45s"},
        {60s, AppendZeroSecondaryValue, "1m 0s"},
        {0s, ExplicitPlusSign, "0s"},
        {-65s, ExplicitPlusSign, "-1m -5s"},
        {59s, ExplicitPlusSign | AppendZeroSecondaryValue, "+59s"},
        {24h * 400, AppendZeroSecondaryValue, "400d 0h"},
    };
    for (const auto& c : cases) EXPECT_EQ(PairTimeFormatter::Format(c.span, c.flags), c.text);
    EXPECT_THROW(PairTimeFormatter::FormatTimeDimension(1s, 4), OutOfRangeError);
}

class TimeDisplayTest : public UiTest {};

TEST_F(TimeDisplayTest, LabelFollowsTheTimerItWasGivenLast) {
    world.Persistent().Create("host").AddComponent<CoroutineHost>();
    UITimerWidget& widget = canvas.AddComponent<UITimerWidget>();
    widget.timerText = &AddPlace({500, 500}).Object().AddComponent<Text>();
    LocalTimer first(TrustedClock::Now(), 125.5), second(TrustedClock::Now(), 60 * 50.5);
    widget.SetTimer(first, "in ", "!");
    EXPECT_EQ(widget.timerText->text, "in 2h 5m!");
    widget.SetTimer(second);
    first.Start();
    world.Tick(Time::kTicksPerSecond * 2);
    EXPECT_EQ(widget.timerText->text, "2d 2h");
    second.Ticked();
    Destroy(widget);
    world.Tick();
    second.Ticked();
    first.Stop();
}

TEST_F(TimeDisplayTest, WhatEndedWhileThePlayerWasAwayHasNoTimeLeft) {
    UITimerWidget& widget = canvas.AddComponent<UITimerWidget>();
    widget.timerText = &AddPlace({500, 500}).Object().AddComponent<Text>();
    LocalTimer timer(TrustedClock::Now() - 10min, 5);
    widget.SetTimer(timer);
    EXPECT_EQ(widget.timerText->text, "0s");
}

TEST_F(TimeDisplayTest, CelebrationsAreShorterOnceTheyAreKnown) {
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(
        RemoteConfigInitter::AnimationsSpeedUpStartAtContract);
    EXPECT_EQ(AnimationSpeedParameters::BossCameraK(), 1);
    CoreLoopFlowState::instance->CurrentPackIndex.SetValue(
        RemoteConfigInitter::AnimationsSpeedUpStartAtContract + 1);
    EXPECT_EQ(AnimationSpeedParameters::BossCameraK(), 0.5f);
}
