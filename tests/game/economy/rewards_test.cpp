#include "game/core/types/hero_type.h"
#include "support/economy_test.h"

using namespace game;

namespace {
// Writes down the events that it hears.
class Listener : public Component {
public:
    std::vector<std::string> heard;

    void OnChanged(RewardType type, int delta, int amount, const std::string& reason) {
        heard.push_back(NameOf(type) + " " + std::to_string(delta) + " -> " + std::to_string(amount) + " " +
                        reason);
    }
    Routine Present(RewardItem item, Vec3, CurrencyFlight) {
        heard.push_back("first begins");
        co_await Seconds(1);
        heard.push_back("first ends");
    }
    Routine PresentAlso(RewardItem item, Vec3, CurrencyFlight) {
        heard.push_back("second begins");
        co_await NextTick();
        throw Error("cannot be shown");
    }
    Routine PresentLast(RewardItem item, Vec3, CurrencyFlight) {
        heard.push_back("third " + NameOf(item.type));
        co_return;
    }
    void Fail(const Reward&) { throw Error("not today"); }
};

class Rewards : public EconomyTest {
protected:
    Listener& listener = Create("listener").AddComponent<Listener>();
};
}  // namespace

TEST_F(Rewards, TagsGoWithTheBattlePassTheyWereCollectedFor) {
    CurrencyManager::EventChanged.Add<&Listener::OnChanged>(&listener);
    Give(RewardType::Tags, 30);
    BattlePassState::instance->ResetState();
    EXPECT_EQ(listener.heard.back(), "Tags -30 -> 0 event_ended");
}

TEST_F(Rewards, EachIsBookedOnceWithItsReason) {
    CurrencyManager::EventChanged.Add<&Listener::OnChanged>(&listener);
    const RewardPtr reward =
        Reward::Make(true, "chest", Reward::Amounts{.money = 100, .gems = 5, .hero = HeroType::outfit_agirl});
    RewardManager::ApplyReward(reward);
    RewardManager::ApplyFreeRewards({nullptr, reward});
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"Money 100 -> 100 chest", "Gems 5 -> 5 chest"}));
    EXPECT_TRUE(roster->IsUnlocked(HeroType::outfit_agirl));
    RewardManager::ApplyReward(
        Reward::Make(true, "chest", reward->items));  // another reward, though it looks alike
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), 200);
}

TEST_F(Rewards, ShardsMayBringTheirHeroWhileTheyAreBooked) {
    CurrencyManager::EventShardsChanged.Add(&listener,
                                            [&](HeroType hero, int, int amount, const std::string&) {
                                                if (amount < 10) return;
                                                Give(RewardType::Hero, 1, hero);
                                                wallet->SpendShards(hero, 10, "hero unlock");
                                            });
    RewardManager::ApplyReward(Reward::Make(
        true, "chest", {{RewardType::Shards, 12, HeroType::outfit_blackgoo}, {RewardType::Money, 50}}));
    EXPECT_TRUE(roster->IsUnlocked(HeroType::outfit_blackgoo));
    EXPECT_EQ(wallet->GetShards(HeroType::outfit_blackgoo), 2);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), 50);
}

TEST_F(Rewards, AFailingListenerNeitherStopsTheOthersNorBringsTheRewardAgain) {
    ExpectErrors();
    RewardManager::EventRewardReceived.Clear();
    RewardManager::EventRewardReceived.Add<&Listener::Fail>(&listener);
    wallet->OnEnabled();
    const RewardPtr reward = Reward::Make(true, "chest", {{RewardType::Money, 100}});
    RewardManager::ApplyReward(reward);
    RewardManager::ApplyReward(reward);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), 100);
}

TEST_F(Rewards, OfTwoCompetitorsTheSecondGivesOnlyTheDifference) {
    const struct {
        int free, forAdvert, together;
    } cases[] = {{100, 300, 300}, {100, 0, 100}};  // the second never takes money away
    for (const auto& [free, forAdvert, together] : cases) {
        const int before = wallet->GetCurrency(RewardType::Money);
        const RewardPtr first = Reward::Make(true, "free", {{RewardType::Money, free}});
        const RewardPtr second =
            Reward::Make(false, "advert", {{RewardType::Money, forAdvert}, {RewardType::Tokens, 5}});
        first->competitorReward = second;
        second->competitorReward = first;
        RewardManager::ApplyRewards({first, second, first});
        EXPECT_EQ(wallet->GetCurrency(RewardType::Money) - before, together);
        EXPECT_EQ(wallet->GetCurrency(RewardType::Tokens), 0);
    }
}

TEST_F(Rewards, AStoredRewardComesBackAsItWasAndABrokenOneAsWhatIsLeftOfIt) {
    const RewardPtr reward = Reward::Make(
        false, "missions", {{RewardType::Money, 150}, {RewardType::Hero, 1, HeroType::outfit_agirl}});
    const std::string json = reward->SaveToJson();
    EXPECT_EQ(json, R"({"isFree":false,"source":"missions","items":[{"t":"Money","a":150,"h":""},)"
                    R"({"t":"Hero","a":1,"h":"outfit_agirl"}]})");
    const RewardPtr loaded = Reward::LoadFromJson(json);
    EXPECT_EQ(loaded->items, reward->items);
    EXPECT_EQ(loaded->source, "missions");
    EXPECT_FALSE(loaded->isFree);

    ExpectErrors();
    const RewardPtr mended = Reward::LoadFromJson(
        R"({"isFree":true,"items":[{"t":"Diamonds","a":9},{"t":"Hero","a":1,"h":"outfit_x"},{"t":"Gems","a":4}]})");
    EXPECT_EQ(mended->items, (std::vector<RewardItem>{{RewardType::Gems, 4}}));
    for (const char* broken : {"", "{", "[1]", R"({"items":[]})", R"({"items":[{"t":"Diamonds","a":9}]})",
                               R"({"items":[{"t":"Gems","a":"many"}]})"})
        EXPECT_EQ(Reward::LoadFromJson(broken), nullptr) << broken;
}

TEST_F(Rewards, PresentationsRunOneAfterTheOther) {
    ExpectErrors();  // the second listener fails
    RewardManager::EventRewardItemVisualised.Add<&Listener::Present>(&listener);
    RewardManager::EventRewardItemVisualised.Add<&Listener::PresentAlso>(&listener);
    RewardManager::EventRewardItemVisualised.Add<&Listener::PresentLast>(&listener);
    const RoutineHandle shown =
        listener.StartRoutine(RewardManager::ShowRewardItemRoutine({RewardType::Gems, 5}, kZero, nullptr));
    Pass(0.9f);
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"first begins"}));
    Pass(0.2f);
    EXPECT_EQ(listener.heard,
              (std::vector<std::string>{"first begins", "first ends", "second begins", "third Gems"}));
    EXPECT_FALSE(shown.Running());

    RewardManager::EventRewardItemVisualised.Remove<&Listener::Present>(&listener);
    RewardManager::EventRewardItemVisualised.Remove<&Listener::PresentAlso>(&listener);
    Destroy(listener.Object());
    world.Tick();
    EXPECT_FALSE(
        wallet->StartRoutine(RewardManager::ShowRewardItemRoutine({RewardType::Gems, 5}, kZero, nullptr))
            .Running());
}

TEST_F(Rewards, TheWalletSpendsOnlyWhatIsThere) {
    Give(RewardType::Gems, 9);
    CurrencyManager::EventChanged.Add<&Listener::OnChanged>(&listener);
    EXPECT_FALSE(wallet->TrySpend(RewardType::Gems, 10, "reroll"));
    EXPECT_TRUE(wallet->TrySpend(RewardType::Gems, 9, "reroll"));
    wallet->Spend(RewardType::Hero, 1, "nothing");
    EXPECT_THROW(wallet->Spend(RewardType::Shards, 1, "nobody's"), Error);
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"Gems -9 -> 0 reroll"}));

    // A hero without a counter of his own gets one.
    Give(RewardType::Shards, 7, HeroType::outfit_snowy);
    EXPECT_EQ(wallet->GetShards(HeroType::outfit_snowy), 7);
    EXPECT_EQ(KeyValueStore::Shared().Get("kShards_outfit_snowy", 0), 7);

    Give(RewardType::Money, 2'000'000'000);
    Give(RewardType::Money, 2'000'000'000);
    EXPECT_EQ(wallet->GetCurrency(RewardType::Money), std::numeric_limits<int>::max());
}
