#include "engine/tweens/object_tweens.h"
#include "support/world_test.h"

using namespace engine;

namespace {
class SequenceTest : public WorldTest {
protected:
    SceneObject& object = Create();
    SceneObject& other = Create();
    std::vector<std::string> diary;

    auto Note(std::string line) {
        return [this, line] { diary.push_back(line); };
    }
    float X() const { return object.LocalPosition().x; }
    Tween MoveX(SceneObject& moved, float to, float seconds) {
        return tween::MoveLocal(moved, tween::Axis::X, to, seconds).SetEase(Ease::Linear);
    }
};
using Diary = std::vector<std::string>;
}  // namespace

TEST_F(SequenceTest, RunsOneAfterAnotherSideBySideAndAtATime) {
    Sequence sequence(&object);
    sequence.Append(MoveX(object, 10, 1).OnComplete(Note("first")))
        .AppendCallback(Note("between"))
        .AppendInterval(0.5f)
        .Append(MoveX(object, 20, 1))
        .Join(MoveX(other, 10, 0.5f).SetDelay(0.25f))
        .InsertCallback(0.25f, Note("early"))
        .Insert(0, tween::Scale(object, 2, 2.5f));
    sequence.OnComplete(Note("all"));
    EXPECT_FLOAT_EQ(sequence.Duration(), 2.5f);

    Pass(1.2f);
    EXPECT_EQ(diary, (Diary{"early", "first", "between"}));
    EXPECT_EQ(X(), 10);
    Pass(0.8f);
    EXPECT_NEAR(X(), 15, 0.05f);
    EXPECT_NEAR(other.LocalPosition().x, 5, 0.05f);
    Pass(0.5f);
    EXPECT_EQ(X(), 20);
    EXPECT_EQ(object.LocalScale(), Vec3(2));
    EXPECT_EQ(diary.back(), "all");
    EXPECT_FALSE(sequence.Running());
}

TEST_F(SequenceTest, EndlessLoopStartsFromWhereThingsStoodAfterItsPause) {
    Sequence pulse(&object);
    pulse.SetLoops(kEndless);
    pulse.Append(MoveX(object, 1, 0.2f)).Append(MoveX(object, 5, 0.2f)).AppendInterval(0.6f);
    pulse.AppendCallback(Note("beat"));
    for (int beat = 0; beat < 50; ++beat) {
        Pass(0.1f);
        ASSERT_NEAR(X(), 0.5f, 0.06f) << beat;
        Pass(0.5f);
        ASSERT_EQ(X(), 5) << beat;
        Pass(0.4f);
    }
    EXPECT_NEAR(static_cast<double>(diary.size()), 50, 1);
    Sequence nested(&object);
    EXPECT_THROW(nested.Append(pulse), Error);
}

TEST_F(SequenceTest, GoesBackTheWayItCame) {
    Sequence swing(&object);
    swing.Append(MoveX(object, 1, 0.5f)).Append(MoveX(object, 5, 0.5f));
    swing.SetLoops(2, Loop::BackAndForth);
    Pass(1.25f);
    EXPECT_NEAR(X(), 3, 0.1f);
    Pass(0.5f);
    EXPECT_NEAR(X(), 0.5f, 0.05f);
    Pass(0.25f);
    EXPECT_EQ(X(), 0);
}

TEST_F(SequenceTest, NestsAndLoopsInside) {
    Sequence inner(&object);
    inner.Append(MoveX(object, 10, 0.25f)).AppendCallback(Note("inner"));
    inner.SetLoops(2);
    Sequence outer(&object);
    outer.AppendInterval(0.5f).Append(inner).AppendCallback(Note("outer"));
    Pass(0.5f);
    EXPECT_NEAR(X(), 0, 0.001f);
    Pass(0.5f);
    EXPECT_EQ(diary, (Diary{"inner", "inner", "outer"}));
}

TEST_F(SequenceTest, KillingAThingEndsWhatMovesItAndLeavesTheRest) {
    Sequence sequence(nullptr);
    const Tween part = MoveX(object, 10, 1);
    sequence.Append(part).Join(MoveX(other, 10, 1)).AppendCallback(Note("end"));
    EXPECT_TRUE(tween::IsRunning(&other));
    Pass(0.5f);
    tween::Kill(&object);
    EXPECT_FALSE(part.Running());
    Pass(0.5f);
    EXPECT_NEAR(X(), 5, 0.01f);
    EXPECT_EQ(other.LocalPosition().x, 10);
    EXPECT_EQ(diary, (Diary{"end"}));
}

TEST_F(SequenceTest, EndsWithItsTargetAndItsPartsWithTheirs) {
    SceneObject& panel = Create();
    Sequence sequence(&panel);
    const Tween part = MoveX(object, 10, 1);
    sequence.Append(MoveX(other, 10, 0.25f)).Append(part).AppendCallback(Note("never"));
    Destroy(other);
    Pass(0.5f);
    EXPECT_GT(X(), 0);
    Destroy(panel);
    Pass(2);
    EXPECT_LT(X(), 5);
    EXPECT_FALSE(part.Running());
    EXPECT_TRUE(diary.empty());
}

TEST_F(SequenceTest, CompletingLeavesTheEndState) {
    Sequence sequence(&object);
    sequence.Append(MoveX(object, 10, 1)).AppendCallback([this] { object.SetActive(false); });
    sequence.Kill(true);
    EXPECT_EQ(X(), 10);
    EXPECT_FALSE(object.ActiveSelf());
}
