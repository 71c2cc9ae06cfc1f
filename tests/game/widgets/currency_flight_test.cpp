#include <map>

#include "engine/core/enum_names.h"
#include "game/base/routines.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_counter.h"
#include "game/screens/counters/currency_counter_animator.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/currency_animations.h"
#include "support/ui_test.h"
#include "templates/widgets/overlays.h"

using namespace game;

namespace {

class FlightTest : public UiTest {
protected:
    struct Outcome {
        float end = 0;  // seconds until the routine ended
        std::string order;
        float lastLanding = 0;
    };
    Outcome Fly(const CurrencyFlight& path, int count) {
        std::vector<Ref<SceneObject>> icons;
        for (int i = 0; i < count; ++i) icons.push_back(&AddRect(canvas, "icon").Object());
        Outcome outcome;
        const double start = Time::Now();
        const auto since = [=] { return static_cast<float>(Time::Now() - start); };
        RoutineHandle flight = canvasPart.StartRoutine(path(
            icons, {500, 500, 0}, {100, 1800, 0}, [&](int i) { outcome.order += "o" + std::to_string(i); },
            [&](int i) {
                outcome.order += "i" + std::to_string(i);
                outcome.lastLanding = since();
            }));
        while (flight.Running()) world.Tick();
        outcome.end = since();
        Pass(1);
        for (const Ref<SceneObject>& icon : icons)
            if (&path != &CurrencyAnimations::None) EXPECT_FALSE(icon->ActiveSelf());
        return outcome;
    }
};

}  // namespace

TEST_F(FlightTest, EachPathHasItsOwnPace) {
    const struct {
        const char* name;
        const CurrencyFlight& path;
        int icons;
        float end, lastLanding, slack;  // seconds
    } cases[] = {
        {"simple", CurrencyAnimations::Simple, 3, 0.6f, 1.1f, 0.03f},
        {"circle", CurrencyAnimations::Circle, 5, 0.6f, 1.08f, 0.06f},
        {"fast circle", CurrencyAnimations::CircleFast, 5, 0.45f, 0.78f, 0.06f},
        {"few in a small circle", CurrencyAnimations::SmallCircle, 2, 0.34f, 0.82f, 0.06f},
        {"more in a small circle", CurrencyAnimations::SmallCircle, 3, 0.56f, 1.04f, 0.06f},
        {"sequence", CurrencyAnimations::Sequence, 2, 1, 1, 0.08f},
        {"nothing to fly", CurrencyAnimations::Circle, 0, 0.5f, 0, 0.02f},
    };
    for (const auto& c : cases) {
        const Outcome outcome = Fly(c.path, c.icons);
        EXPECT_NEAR(outcome.end, c.end, c.slack) << c.name;
        EXPECT_NEAR(outcome.lastLanding, c.lastLanding, c.slack) << c.name;
        EXPECT_EQ(outcome.order.size(), c.icons * 4u) << c.name << ": " << outcome.order;
    }
    EXPECT_EQ(Fly(CurrencyAnimations::None, 2).order, "o0i0o1i1");
}

namespace {

class TopCountersTest : public UiTest {
protected:
    TopCountersTest() {
        world.Persistent().Create("host").AddComponent<CoroutineHost>();
        Wallet().ChangeAmount(RewardType::Tokens, 100, "test");
        AddTopCounters(world.ActiveScene());
        world.Tick();
    }
    static UIWindow::CounterStates Wish(std::vector<RewardType> types) {
        UIWindow::CounterStates states;
        for (const RewardType type : types) states.push_back({.rewardType = type});
        return states;
    }
    UICurrencyCounter& Counter(RewardType type) {
        for (UICurrencyCounter* counter : world.FindAll<UICurrencyCounter>(true))
            if (counter->type == type) return *counter;
        throw Error("no counter");
    }
    // The first letters of the counters that are seen, from the left.
    std::string Seen() {
        std::vector<std::pair<float, char>> seen;
        for (UICurrencyCounter* counter : world.FindAll<UICurrencyCounter>()) {
            const Vec2 place = counter->counterText->Rectangle().CenterOnScreen();
            if (place.y < 1920) seen.emplace_back(place.x, NameOf(counter->type)[0]);
        }
        std::ranges::sort(seen);
        std::string names;
        for (const auto& [x, name] : seen) names += name;
        return names;
    }
    std::string Shown(RewardType type) { return Counter(type).counterText->text; }
};

}  // namespace

TEST_F(TopCountersTest, StandAsTheWindowOnTopWishes) {
    EXPECT_EQ(Seen(), "");
    UISystem::UpdateCounters(Wish({RewardType::Gems, RewardType::Tokens, RewardType::Money}));
    Pass(0.7f);
    EXPECT_EQ(Seen(), "GTM");
    UISystem::UpdateCounters(Wish({RewardType::Money, RewardType::Tokens}));
    Pass(0.7f);
    EXPECT_EQ(Seen(), "MT");
    UISystem::ActivateGameplayCountersState();
    Pass(0.7f);
    EXPECT_EQ(Seen(), "M");

    int clicks = 0;
    UIWindow::CounterStates states = Wish({RewardType::Money});
    states[0].OnClick = [&] { ++clicks; };
    for (int i = 0; i < 3; ++i) UISystem::UpdateCounters(states);
    Pass(0.7f);
    Tap(Counter(RewardType::Money).animator->button->GetComponent<RectTransform>()->CenterOnScreen());
    EXPECT_EQ(clicks, 1);
}

TEST_F(TopCountersTest, ACounterGlidesWhenOthersComeOrGo) {
    const auto placeOfMoney = [&] {
        for (const UICurrencyCounterAnimator* part : world.FindAll<UICurrencyCounterAnimator>(true))
            if (part->GetComponent<UICurrencyCounter>()->type == RewardType::Money)
                return part->counter->Object().Position().x;
        return 0.0f;
    };
    UISystem::UpdateCounters(Wish({RewardType::Money}));
    Pass(1);
    const float alone = placeOfMoney();
    float before = alone, fastest = 0;
    UISystem::UpdateCounters(Wish({RewardType::Gems, RewardType::Tokens, RewardType::Money}));
    for (int i = 0; i < 90; ++i) {
        world.Tick();
        fastest = std::max(fastest, std::abs(placeOfMoney() - before));
        before = placeOfMoney();
    }
    EXPECT_GT(before - alone, 300);
    EXPECT_LT(fastest, (before - alone) / 5);
}

TEST_F(TopCountersTest, NoneSlidesThroughAnotherWhenPlayBegins) {
    UISystem::UpdateCounters(Wish({RewardType::Gems, RewardType::Tokens, RewardType::Money}));
    Pass(1);
    UISystem::ActivateGameplayCountersState();
    for (int tick = 0; tick < 180; ++tick) {
        world.Tick();
        const std::vector<UICurrencyCounter*> counters = world.FindAll<UICurrencyCounter>();
        for (const UICurrencyCounter* one : counters)
            for (const UICurrencyCounter* other : counters) {
                if (one == other) continue;
                const RectTransform& panel = one->counterText->Rectangle();
                const Vec2 apart = panel.CenterOnScreen() - other->counterText->Rectangle().CenterOnScreen();
                ASSERT_TRUE(std::abs(apart.x) >= panel.Size().x || std::abs(apart.y) >= panel.Size().y)
                    << NameOf(one->type) << " and " << NameOf(other->type) << " at tick " << tick;
            }
    }
    EXPECT_EQ(Seen(), "M");
}

TEST_F(TopCountersTest, GainsFlyInAndSpendingShowsAtOnce) {
    EXPECT_EQ(Shown(RewardType::Tokens), "100");
    Wallet().Spend(RewardType::Tokens, 30, "test");
    EXPECT_EQ(Shown(RewardType::Tokens), "70");

    const RewardPtr reward = Reward::Make(true, "test", {{RewardType::Tokens, 13}});
    RewardManager::ApplyReward(reward);
    EXPECT_EQ(Shown(RewardType::Tokens), "70") << "not before they land";
    for (int i = 0; i < 2; ++i)
        CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
            reward->items[0], {500, 500, 0}, CurrencyAnimations::Circle));
    Pass(1);
    EXPECT_EQ(Seen(), "T") << "the counter comes out for it";
    Pass(1);
    EXPECT_EQ(Shown(RewardType::Tokens), "96");
    Pass(4);
    EXPECT_EQ(Seen(), "T");
    Pass(1.5f);
    EXPECT_EQ(Seen(), "") << "and goes again";
}

TEST_F(TopCountersTest, InPlayAGainIsShownBelowTheMoney) {
    UISystem::ActivateGameplayCountersState();
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
        {RewardType::Tokens, 5}, {500, 500, 0}, CurrencyAnimations::Circle));
    Pass(2);
    const auto place = [&](RewardType type) { return Counter(type).Object().Rectangle()->CenterOnScreen(); };
    EXPECT_NEAR(place(RewardType::Tokens).x, place(RewardType::Money).x, 1);
    EXPECT_LT(place(RewardType::Tokens).y, place(RewardType::Money).y - 80);
}

TEST_F(TopCountersTest, WhoCameOutForAGainStaysForTheWindowThatWantsHim) {
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
        {RewardType::Tokens, 5}, {500, 500, 0}, CurrencyAnimations::Circle));
    Pass(3);
    UISystem::UpdateCounters(Wish({RewardType::Tokens}));
    Pass(8);
    EXPECT_EQ(Seen(), "T");
    UISystem::ActivateGameplayCountersState();
    Pass(0.7f);
    EXPECT_EQ(Seen(), "M");
}

TEST_F(TopCountersTest, FlightThatIsCutOffBringsAllTheSame) {
    int completed = 0;
    UICurrencyAdder::CompletedFly.Add(&canvas, [&](UICurrencyAdder&, const RewardItem&) { ++completed; });
    UISystem::UpdateCounters(Wish({RewardType::Tokens}));
    Pass(0.7f);
    CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(
        {RewardType::Tokens, 103}, {500, 500, 0}, CurrencyAnimations::Circle));
    while (Shown(RewardType::Tokens) == "100") world.Tick();
    for (const Ref<UICurrencyAdder>& adder : Counter(RewardType::Tokens).addersPool) adder->ForceEnd();
    EXPECT_EQ(Shown(RewardType::Tokens), "203");
    Pass(2);
    EXPECT_EQ(Shown(RewardType::Tokens), "203");
    EXPECT_EQ(completed, 1);
}

TEST_F(TopCountersTest, EveryIconBringsItsShare) {
    std::map<RewardType, std::vector<int>> landed;
    UICurrencyAdder::FlyIn.Add(&canvas, [&](UICurrencyAdder&, const RewardItem& item, int share) {
        landed[item.type].push_back(share);
    });
    for (const RewardItem& item : {RewardItem{RewardType::Money, 103}, RewardItem{RewardType::Tokens, 3},
                                   RewardItem{RewardType::Gems, 0}})
        CoroutineHost::instance->StartRoutine(
            RewardManager::ShowRewardItemRoutine(item, {500, 500, 0}, CurrencyAnimations::Sequence));
    Pass(6);
    EXPECT_EQ(landed[RewardType::Money], (std::vector{21, 21, 21, 20, 20}));
    EXPECT_EQ(landed[RewardType::Tokens], (std::vector{1, 1, 1}));
    EXPECT_TRUE(landed[RewardType::Gems].empty());
    EXPECT_EQ(Shown(RewardType::Money), "103");
}

TEST_F(TopCountersTest, FlightWhoseCallerIsGoneArrives) {
    Component& caller = canvas.AddChild("caller").AddComponent<UICurrencyCounterBase>();
    UISystem::UpdateCounters(Wish({RewardType::Tokens}));
    Pass(1);
    caller.StartRoutine(RewardManager::ShowRewardItemRoutine({RewardType::Tokens, 20}, {500, 500, 0},
                                                             CurrencyAnimations::Circle));
    Pass(0.2f);
    Destroy(caller.Object());
    Pass(2);
    EXPECT_EQ(Shown(RewardType::Tokens), "120");
}
