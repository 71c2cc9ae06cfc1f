#include "game/events/cards/card_controller.h"

#include "game/base/routines.h"
#include "game/core/save/states_events.h"
#include "support/saved_game.h"

using namespace game;
using namespace std::chrono_literals;

namespace {

// A card comes every 30 minutes.
class CardControllerTest : public SavedGameTest {
protected:
    CardControllerTest() {
        world.Persistent().Create("host").AddComponent<CoroutineHost>();
        world.Tick();
        TrustedClock::FollowTicks(std::chrono::sys_days(std::chrono::year(2030) / 3 / 14) + 12h);
        cards.CardAdded.Add(nullptr, [this](auto) { ++added; });
        cards.CardSpent.Add(nullptr, [this] { ++spent; });
    }
    ~CardControllerTest() override { TrustedClock::FollowRealTime(); }

    void EmptySince(std::chrono::minutes span) {
        IceBaseFlowState::instance->SetCardsTimerStartDateTime(TrustedClock::Now() - span);
        cards.Refresh();
    }
    long MinutesToNext() const { return std::lround(cards.CreateVisualTimer()->RemainsTime() / 60.0s); }

    CardController cards{EventType::IceBase, 30, 20};
    int added = 0, spent = 0;
};

TEST_F(CardControllerTest, StackFollowsFromTheDateAtWhichItWasEmpty) {
    cards.Refresh();
    EXPECT_EQ(cards.CalculateCardAmount(), 3) << "a new player begins with all of them";

    EmptySince(45min);
    EXPECT_EQ(cards.CalculateCardAmount(), 1);
    EXPECT_EQ(MinutesToNext(), 15);
    cards.SpendCard();
    EXPECT_EQ(cards.CalculateCardAmount(), 0);
    EXPECT_EQ(MinutesToNext(), 15) << "what had passed towards the next one counts";
    EXPECT_THROW(cards.SpendCard(), Error);

    EmptySince(120min);
    cards.SpendCard();
    EXPECT_EQ(cards.CalculateCardAmount(), 2);
    EXPECT_EQ(MinutesToNext(), 30) << "a full stack waits for none";
    EXPECT_EQ(spent, 2);
    EXPECT_EQ(added, 0);
}

TEST_F(CardControllerTest, ACardIsOnlyGoneWhenItsLevelBegins) {
    const auto afterARestart = [] {
        return CardController(EventType::IceBase, 30, 20).CalculateCardAmount();
    };
    EmptySince(75min);
    cards.SpendCard();
    EXPECT_EQ(cards.CalculateCardAmount(), 1);
    EXPECT_EQ(afterARestart(), 2);
    cards.KeepSpent();
    EXPECT_EQ(cards.CalculateCardAmount(), 1);
    EXPECT_EQ(afterARestart(), 1);
    cards.KeepSpent();
    EXPECT_EQ(afterARestart(), 1) << "once";
}

TEST_F(CardControllerTest, WhoseClockWasAheadWaitsNoLongerThanAnybodyElse) {
    EmptySince(-std::chrono::days(1));
    EXPECT_EQ(cards.CalculateCardAmount(), 0);
    EXPECT_EQ(MinutesToNext(), 30);
}

TEST_F(CardControllerTest, EachCardIsToldOfOnce) {
    EmptySince(45min);
    EXPECT_TRUE(cards.AddCardIfPossible());
    cards.PollCards();
    EXPECT_EQ(added, 1);
    EXPECT_EQ(MinutesToNext(), 15);
    TrustedClock::FollowTicks(TrustedClock::Now() + 16min);
    cards.PollCards();
    cards.PollCards();
    EXPECT_EQ(added, 2);
    EXPECT_FALSE(cards.AddCardIfPossible()) << "there is no room for a fourth";
    EXPECT_EQ(added, 2);
}

TEST_F(CardControllerTest, WithoutATimeForThemThereAreNoCards) {
    CardController none(EventType::IceBase, 0, 20);
    none.Refresh();
    EXPECT_EQ(none.CalculateCardAmount(), 0);
    EXPECT_FALSE(none.AddCardIfPossible());
}

}  // namespace
