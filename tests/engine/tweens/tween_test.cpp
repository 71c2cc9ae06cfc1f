#include "engine/tweens/tween.h"

#include "engine/tweens/object_tweens.h"
#include "support/world_test.h"

using namespace engine;

namespace {
class Actor : public Component {
public:
    std::vector<std::string> lines;
    Routine Await(Tween tween) {
        co_await tween;
        lines.push_back("released");
    }
};

class TweenTest : public WorldTest {
protected:
    SceneObject& object = Create();
    std::vector<std::string> diary;

    auto Note(std::string line) {
        return [this, line] { diary.push_back(line); };
    }
    float X() const { return object.LocalPosition().x; }
    Tween MoveX(float to, float seconds) {
        return tween::MoveLocal(object, tween::Axis::X, to, seconds).SetEase(Ease::Linear);
    }
};
using Diary = std::vector<std::string>;
}  // namespace

TEST_F(TweenTest, WaitsStartsMovesAndCompletesInItsTime) {
    Tween tween = MoveX(10, 1).SetDelay(0.5f);
    tween.OnStart([this] { diary.push_back("start at " + std::to_string(static_cast<int>(X()))); });
    tween.OnComplete(Note("complete")).OnKill(Note("ended"));
    Pass(0.4f);
    EXPECT_TRUE(diary.empty());
    object.SetLocalPosition({5, 1, 0});  // the tween reads this when it starts, and only on its own axis
    Pass(0.6f);
    EXPECT_EQ(diary, (Diary{"start at 5"}));
    EXPECT_NEAR(X(), 7.5f, 0.01f);
    Pass(0.5f);
    EXPECT_EQ(object.LocalPosition(), Vec3(10, 1, 0));
    EXPECT_EQ(diary, (Diary{"start at 5", "complete", "ended"}));
    EXPECT_FALSE(tween.Running());
}

TEST_F(TweenTest, TakesAsManyTicksAsItsSecondsHave) {
    for (const float seconds : {0.1f, 0.3f, 0.7f, 1.0f, 2.2f}) {
        const Tween tween = MoveX(1, seconds);
        Pass(seconds - 2 * Time::kTick);
        EXPECT_TRUE(tween.Running()) << seconds;
        world.Tick(2);
        EXPECT_FALSE(tween.Running()) << seconds;
    }
}

TEST_F(TweenTest, OnlyRealTimePassesWhileTheGameStands) {
    const Tween real = MoveX(1, 1).SetRealTime();
    const Tween scaled = tween::Scale(object, 2, 1);
    Time::SetScale(0);
    Pass(1);
    EXPECT_FALSE(real.Running());
    EXPECT_TRUE(scaled.Running());
    EXPECT_EQ(object.LocalScale(), kOne);
}

TEST_F(TweenTest, LoopsStartAgainOrGoBackAndForth) {
    MoveX(10, 1).SetLoops(3);
    Pass(2.5f);
    EXPECT_NEAR(X(), 5, 0.01f);
    Pass(0.5f);
    EXPECT_EQ(X(), 10);

    object.SetLocalPosition(kZero);
    MoveX(10, 1).SetLoops(2, Loop::BackAndForth).OnComplete(Note("back"));
    Pass(1.8f);
    EXPECT_NEAR(X(), 2, 0.01f);
    Pass(0.2f);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(diary, (Diary{"back"}));

    const Tween endless = MoveX(10, 0.1f).SetLoops(kEndless);
    Pass(100);
    EXPECT_TRUE(endless.Running());
}

TEST_F(TweenTest, EndlessLoopsOfNoLengthDoNotHangTheGame) {
    ExpectErrors();
    const Tween tween = MoveX(1, 0).SetLoops(kEndless);
    world.Tick();
    EXPECT_FALSE(tween.Running());
}

TEST_F(TweenTest, IsKilledByWhatItMovesOrByItsIdWithOrWithoutItsEnd) {
    Actor& window = object.AddComponent<Actor>();
    const auto start = [&] { return MoveX(X() + 10, 1).SetId(&window).OnComplete(Note("complete")); };
    start();
    EXPECT_TRUE(tween::IsRunning(&object));
    EXPECT_TRUE(tween::IsRunning(&window));
    Pass(0.5f);
    tween::Kill(&object);
    EXPECT_FALSE(tween::IsRunning(&window));
    Pass(1);
    EXPECT_NEAR(X(), 5, 0.01f);
    EXPECT_TRUE(diary.empty());

    start();
    tween::Kill(&window, true);
    EXPECT_NEAR(X(), 15, 0.01f);
    EXPECT_EQ(diary, (Diary{"complete"}));
    tween::Kill(&window);  // nothing there: nothing happens
    tween::Kill(nullptr);
}

TEST_F(TweenTest, RunsOnWhileItsObjectIsInactiveAndVanishesWithIt) {
    const Tween tween = MoveX(10, 1).OnKill(Note("never"));
    object.SetActive(false);
    Pass(0.5f);
    EXPECT_NEAR(X(), 5, 0.01f);
    Destroy(object);
    world.Tick(3);
    EXPECT_FALSE(tween.Running());
    EXPECT_TRUE(diary.empty());
}

TEST_F(TweenTest, CallbackOfAnOwnerThatIsGoneIsLeftOut) {
    Actor& popup = Create().AddComponent<Actor>();
    MoveX(10, 0.5f).OnComplete(&popup, Note("never"));
    Destroy(popup.Object());
    Pass(0.5f);
    EXPECT_EQ(X(), 10);
    EXPECT_TRUE(diary.empty());
}

TEST_F(TweenTest, ReleasesWhoWaitsForItAtItsEndAndAtItsKill) {
    Actor& actor = Create().AddComponent<Actor>();
    Tween killed = MoveX(10, 9);
    actor.StartRoutine(actor.Await(MoveX(10, 0.5f)));
    actor.StartRoutine(actor.Await(killed));
    actor.StartRoutine(actor.Await(Tween()));
    EXPECT_EQ(actor.lines.size(), 1u) << "none is waited for without a tick";
    Pass(0.5f);
    EXPECT_EQ(actor.lines.size(), 2u);
    killed.Kill();
    world.Tick();
    EXPECT_EQ(actor.lines.size(), 3u);
}

TEST_F(TweenTest, RewindPutsThingsBackAndRunsAgain) {
    Tween tween = MoveX(10, 1).SetDelay(0.5f);
    Pass(1);
    tween.Rewind();
    EXPECT_EQ(X(), 0);
    Pass(0.4f);
    EXPECT_EQ(X(), 0);
    Pass(1.1f);
    EXPECT_EQ(X(), 10);
}

TEST_F(TweenTest, ErrorInACallbackEndsThatCallAlone) {
    ExpectErrors();
    MoveX(10, 0.5f).OnStart([] { throw Error("no"); }).OnComplete(Note("complete"));
    tween::Value(&object, 0, 1, 0.5f, [](float) { throw Error("no"); }).OnComplete(Note("too"));
    Pass(0.5f);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(diary, (Diary{"complete", "too"}));
}

TEST_F(TweenTest, MayKillItselfAndMakeOthersInItsCallbacks) {
    Tween tween = MoveX(10, 1);
    tween.OnUpdate([&] {
        tween.Kill();
        for (int i = 0; i < 100; ++i) tween::Value(&object, 0, 1, 0.5f, [](float) {});
    });
    tween.OnComplete(Note("never"));
    Pass(2);
    EXPECT_LT(X(), 1);
    EXPECT_FALSE(tween::IsRunning(&object));
    EXPECT_TRUE(diary.empty());
}

TEST_F(TweenTest, ValuesOfManyKindsGoFromOneToTheOther) {
    float number = -1;
    Color color;
    tween::Value(nullptr, 0, 100, 1, [&](float value) { number = value; }).SetEase(Ease::Linear);
    tween::Value(nullptr, kWhite, kClear, 1, [&](Color value) { color = value; }).SetEase(Ease::Linear);
    tween::By(nullptr, [&] { return 5; }, [&](float value) { number = value; }, 10, 1).SetDelay(1);
    Pass(0.5f);
    EXPECT_NEAR(number, 50, 0.1f);
    EXPECT_NEAR(color.a, 0.5f, 0.01f);
    Pass(1.5f);
    EXPECT_EQ(number, 15);
    EXPECT_EQ(color, kClear);
}

// --- eases

TEST(EaseTest, AllBeginAtTheStartEndAtTheEndAndHaveNoJumps) {
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const auto ease = static_cast<Ease>(i);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        for (float part = 0; part < 0.9995f; part += 0.001f)
            ASSERT_NEAR(Eased(ease, part), Eased(ease, part + 0.001f), 0.05f) << i << " at " << part;
    }
}

TEST(EaseTest, HaveTheShapesTheirNamesSay) {
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::InCubic, 0.5f), 0.125f);
    EXPECT_FLOAT_EQ(Eased(Ease::InOutQuart, 0.25f), 0.03125f);
    EXPECT_LT(Eased(Ease::InBack, 0.3f), 0);
    EXPECT_GT(Eased(Ease::OutBack, 0.7f, {.overshoot = 4}), Eased(Ease::OutBack, 0.7f));
    float highest = 0, highestWide = 0;
    for (float part = 0; part < 1; part += 0.01f) {
        highest = std::max(highest, Eased(Ease::OutElastic, part));
        highestWide = std::max(highestWide, Eased(Ease::OutElastic, part, {.amplitude = 2}));
        EXPECT_LE(Eased(Ease::OutBounce, part), 1.00001f);
    }
    EXPECT_GT(highest, 1.1f);
    EXPECT_GT(highestWide, highest);
    EXPECT_NEAR(Eased(Ease::OutBounce, 1 / 2.75f), 1, 0.001f);  // touches the ground early
}
