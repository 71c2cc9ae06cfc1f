#include <limits>
#include <set>

#include "game/base/collection_ext.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/base/pool.h"
#include "game/base/random_ext.h"
#include "game/base/retain_counter.h"
#include "game/base/text_ext.h"
#include "game/base/vector2z.h"
#include "game/core/units/unit_role.h"
#include "support/world_test.h"

using namespace game;

// --- ground plane, angles, numbers

TEST(GroundPlaneTest, DropsHeightsAndKeepsZeroZero) {
    const Vector2z flat = Vec3(1, 5, 2);
    EXPECT_EQ(flat, Vector2z(1, 2));
    EXPECT_EQ(Vec3(flat), Vec3(1, 0, 2));
    EXPECT_EQ(Vector2z(Vec2(3, 4)).Magnitude(), 5);
    EXPECT_EQ(Vector2z::Cross(Vector2z::right, Vector2z::up), 1);
    EXPECT_EQ(Vector2z::Lerp(Vector2z::zero, Vector2z::one, 2), Vector2z(2, 2));
    EXPECT_EQ(Vector2z::zero.Normalized(), Vector2z::zero);
    EXPECT_EQ(Vector2z(2, -3).ToString(), "(2.0, -3.0)");
}

TEST(GroundPlaneTest, ViewConeHasAReachAndTwoSides) {
    const Vec3 ahead{0, 0, 1};
    EXPECT_TRUE(InConeXZ({0, 50, 5}, 5, 90, ahead));
    EXPECT_FALSE(InConeXZ({0, 0, 5.01f}, 5, 90, ahead));
    EXPECT_TRUE(InConeXZ({2, 0, 2.1f}, 5, 90, ahead));
    EXPECT_FALSE(InConeXZ({2.1f, 0, 2}, 5, 90, ahead));
    EXPECT_TRUE(InConeXZ(kZero, 5, 1, ahead));
    EXPECT_FALSE(InConeXZ(kZero, 5, 0, ahead));
}

TEST(AnglesTest, AreBroughtIntoRangeAlsoFromFarAway) {
    EXPECT_FLOAT_EQ(To360Deg(-10), 350);
    EXPECT_FLOAT_EQ(To360Deg(370), 10);
    EXPECT_FLOAT_EQ(To180Deg(180.005f), 180.005f);
    EXPECT_FLOAT_EQ(To180Deg(190), -170);
    for (const float huge : {1e30f, -1e30f}) {
        EXPECT_LE(std::abs(To180Deg(huge)), 180.01f);
        EXPECT_GE(To360Deg(huge), 0);
    }
    EXPECT_TRUE(std::isinf(To180Deg(std::numeric_limits<float>::infinity())));
}

TEST(NumbersTest, AreRoundedToTidyOnes) {
    const std::pair<int, int> cases[] = {{19, 19},   {20, 20},   {24, 20},   {47, 45},     {50, 50}, {74, 50},
                                         {199, 175}, {249, 200}, {499, 450}, {1999, 1900}, {-7, -7}};
    for (const auto& [number, tidy] : cases) EXPECT_EQ(BeautifyNumber(number), tidy);
}

// --- draws

TEST(RandomExtTest, WeightsDecide) {
    const std::vector<float> none{}, zeros{0, 0, 0}, second{0, 5, 0}, both{1, 0, 3};
    EXPECT_EQ(GetRandom(none), -1);
    int last = 0;
    for (int i = 0; i < 4000; ++i) {
        EXPECT_EQ(GetRandom(zeros), 0);
        EXPECT_EQ(GetRandom(second), 1);
        const int drawn = GetRandom(both);
        EXPECT_NE(drawn, 1);
        last += drawn == 2;
    }
    EXPECT_NEAR(last, 3000, 150);
}

TEST(RandomExtTest, FractionsRoundByChance) {
    int sum = 0;
    for (int i = 0; i < 10000; ++i) sum += GetIntMultiplied(1, 2.3f);
    EXPECT_NEAR(sum, 23000, 200);
}

TEST(RandomExtTest, ExcludedOnesNeverComeAndNoneLeftIsAnError) {
    const std::vector<int> all{1, 2, 3};
    for (int i = 0; i < 100; ++i) EXPECT_EQ(ReturnRandom(all, {1, 3}), 2);
    EXPECT_THROW(ReturnRandom(all, all), Error);
}

TEST(RandomExtTest, SeededShuffleIsThisOneForEver) {
    std::vector<int> list{0, 1, 2, 3, 4, 5, 6, 7};
    Shuffle(list, 7);
    EXPECT_EQ(list, (std::vector<int>{7, 5, 4, 2, 1, 3, 6, 0}));
}

// --- lists and texts

TEST(CollectionExtTest, FindsTheFirstOfEqualsAndSplitsIntoRows) {
    const std::vector<std::string> words{"door", "key", "exit", "box"};
    EXPECT_EQ(MinBy(words, &std::string::size), "key");
    EXPECT_EQ(MaxBy(words, &std::string::size), "door");
    EXPECT_THROW(MinBy(std::vector<std::string>(), &std::string::size), Error);
    EXPECT_EQ(IndexOf(words, "exit"), 2);
    EXPECT_EQ(IndexOf(words, "fire"), -1);
    EXPECT_EQ(Partition(std::vector{1, 2, 3, 4, 5}, 2), (std::vector<std::vector<int>>{{1, 2}, {3, 4}, {5}}));
}

TEST(TextExtTest, ReadsAndWritesValues) {
    EXPECT_EQ(ToHex(kWhite), "FFFFFFFF");
    EXPECT_EQ(ToHex({1, 0.5f, 0, 0}), "FF7F0000");
    float number = 0;
    EXPECT_TRUE(TryConvert(" 1.5", number));
    EXPECT_EQ(number, 1.5f);
    EXPECT_FALSE(TryConvert("1,5", number));
    EXPECT_EQ(number, 0);
    bool flag = false;
    EXPECT_TRUE(TryConvert("True", flag));
    EXPECT_TRUE(flag);
}

TEST(RetainCounterTest, KeepsWhatOneStillWants) {
    RetainCounter<std::string> counter;
    counter.Retain("alarm");
    EXPECT_EQ(counter.Retain("alarm"), 2);
    EXPECT_EQ(counter.Release("alarm"), 1);
    EXPECT_TRUE(counter.IsRetained("alarm"));
    counter.Release("alarm");
    EXPECT_FALSE(counter.IsRetained("alarm"));
    EXPECT_THROW(counter.Release("alarm"), Error);
}

TEST(UnitRoleTest, MasksShareBits) {
    EXPECT_TRUE(TargetMasks::IsInMask(UnitRole::Player, TargetMasks::Allies));
    EXPECT_FALSE(TargetMasks::IsInMask(UnitRole::Enemy, TargetMasks::Allies));
    EXPECT_FALSE(TargetMasks::IsInMask(UnitRole::None, TargetMasks::Allies | TargetMasks::Enemies));
}

// --- objects

namespace {
class Coin : public Component {};
class HierarchyTest : public WorldTest {};
}  // namespace

TEST_F(HierarchyTest, FindsWhatRuns) {
    Coin& coin = Create().AddComponent<Coin>();
    Create().AddComponent<Coin>().SetEnabled(false);
    Create().AddComponent<Coin>().Object().SetActive(false);
    EXPECT_EQ(Find<Coin>(), std::vector<Coin*>{&coin});
}

TEST_F(HierarchyTest, ChildrenBecomeSiblingsAndStayWhereTheyAre) {
    SceneObject& parent = Create();
    SceneObject& box = parent.AddChild("box");
    box.SetPosition({0, 0, 5});
    SceneObject& lid = box.AddChild("lid");
    box.AddChild("lock").SetPosition({1, 0, 0});
    AttachChildrenToParent(box);
    EXPECT_EQ(parent.Children().size(), 3u);
    EXPECT_EQ(lid.Position(), Vec3(0, 0, 5));
    EXPECT_EQ(FindNearest(parent, parent.Children())->Name(), "lock");
}

TEST_F(HierarchyTest, PoolGivesBackTheLastReturnedAndForgetsTheDestroyed) {
    const Template coin{"Coin", [](SceneObject& object) { object.AddComponent<Coin>(); }};
    SceneObject& purse = Create();
    Pool<Coin> pool(std::make_unique<PrefabFactory<Coin>>(coin, &purse), 3);
    Coin& third = pool.Get();
    EXPECT_EQ(third.Object().Name(), "Coin2");
    EXPECT_EQ(third.Object().Parent(), &purse);
    pool.Get();
    pool.Return(third);
    EXPECT_EQ(&pool.Get(), &third);
    pool.Return(third);
    Destroy(third.Object());
    world.Tick();
    EXPECT_EQ(pool.Get().Object().Name(), "Coin0");
    EXPECT_EQ(pool.Get().Object().Name(), "Coin3");
    EXPECT_EQ(pool.All().size(), 3u);

    MultiPool<std::string, int> numbers;
    numbers.Add("dice", std::make_unique<ObjectFactory<int>>(), 1);
    int& die = numbers.Get("dice");
    die = 6;
    EXPECT_TRUE(numbers.TryReturn("dice", die));
    EXPECT_EQ(numbers.TryGet("dice"), &die);
    EXPECT_EQ(numbers.TryGet("cards"), nullptr);
}
