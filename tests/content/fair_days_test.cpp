#include <cmath>
#include <map>

#include "game/core/publisher/pellum.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/missions/missions_manager.h"
#include "game/events/quests/quest_manager.h"
#include "game/road/progression/mission_flow.h"
#include "game/widgets/ad_button.h"
#include "support/fair_game.h"
#include "templates/offers/shop_tiles.h"

namespace game {
namespace {

// What a player owns, and what it took him.
struct Possessions {
    float heroes = 0, stars = 0, contracts = 0, quests = 0, missions = 0;
    float deaths = 0, money = 0, tokens = 0, gems = 0, gemsSpent = 0;

    static constexpr std::pair<const char*, float Possessions::*> kAll[] = {
        {"heroes", &Possessions::heroes},       {"stars", &Possessions::stars},
        {"contracts", &Possessions::contracts}, {"quests", &Possessions::quests},
        {"missions", &Possessions::missions},   {"deaths", &Possessions::deaths},
        {"money", &Possessions::money},         {"tokens", &Possessions::tokens},
        {"gems", &Possessions::gems},           {"gems spent", &Possessions::gemsSpent}};
};

// Somebody who comes back every day, on a clock that moves on over night. He plays the contracts and, once a
// day, each heist that he can; he buys stars, takes what he is offered, and changes gems for tokens. He never
// comes to the live events.
class FairDays : public FairGame {
protected:
    static constexpr float kAdvert = 30;  // seconds of his time
    const float minutesADay_ = static_cast<float>(Number("FAIR_MINUTES", 20));

    void BeginLife(uint64_t seed, bool watchesAdverts) {
        Random::Seed(seed);
        watchesAdverts_ = watchesAdverts;
        hadHisOffer = false;
        owned_ = {};
        played_ = lastNews_ = longestWait_ = 0;
        lost_.clear();
        seen_.clear();
        player_.emplace(seed);
        Start();
    }

    // Until he has played so long, all days together.
    void PlayUntil(float minutes) {
        while (played_ < 60 * minutes) {
            PlayOn(*player_, Style::Fair);
            played_ += Time::kTick;
            if (const std::optional<Visit> visit = Ended()) Remember(*visit);
            if (Time::Tick() % kBetweenThoughts == 0 && HeroManager::instance && CurrencyManager::instance)
                Think();
        }
    }

    void SleepUntilTomorrow() {
        KeyValueStore::Shared().Flush();
        MoveClock(std::chrono::minutes(24 * 60 - static_cast<int>(minutesADay_)));
        KillAndStart();
        triedMissions_.clear();
        watched_.clear();
    }

    Possessions Owned() {
        Possessions owned = owned_;
        for (const HeroType hero : HeroManager::instance->GetAllPlayableHeroTypes()) {
            if (!HeroManager::instance->IsUnlocked(hero)) continue;
            ++owned.heroes;
            owned.stars += static_cast<float>(HeroManager::instance->GetLevel(hero));
        }
        const auto amount = [](RewardType type) {
            return static_cast<float>(CurrencyManager::instance->GetCurrency(type));
        };
        owned.contracts = static_cast<float>(CoreLoopFlowState::instance->CurrentPackIndex.Value());
        owned.missions = static_cast<float>(MissionFlow::GetMissionsCompletedAmount());
        owned.money = amount(RewardType::Money);
        owned.tokens = amount(RewardType::Tokens);
        owned.gems = amount(RewardType::Gems);
        return owned;
    }

    float longestWait_ = 0;            // seconds of play without anything new
    std::map<std::string, int> lost_;  // levels, and how often

private:
    static constexpr int kBetweenThoughts = 45;  // ticks

    void Remember(const Visit& visit) {
        EXPECT_FALSE(visit.stuck) << visit.level << " at " << visit.end.x << " " << visit.end.z;
        if (!visit.won) {
            ++owned_.deaths;
            ++lost_[visit.level];
        }
        if (seen_.insert(visit.level).second) News();
    }
    void News() {
        longestWait_ = std::max(longestWait_, played_ - lastNews_);
        lastNews_ = played_;
    }

    void Think() {
        CountQuests();
        TakeOffers();
        if (watchesAdverts_) WatchAdverts();
        ChangeGems();
        BuyStars();
        GoOnMissions();
    }

    void CountQuests() {
        if (!QuestManager::instance || heardQuests_ == QuestManager::instance.Get()) return;
        heardQuests_ = QuestManager::instance.Get();
        QuestManager::QuestCompleted.Add(QuestManager::instance.Get(), [this](Quest&) {
            ++owned_.quests;
            News();
        });
    }

    void TakeOffers() {
        if (!UISystem::instance || UIBlocker::IsBlocking()) return;
        for (const auto& [type, window] : UISystem::instance->Windows()) {
            const auto* offer = dynamic_cast<const UIOfferPopup*>(window.Get());
            if (!offer || !window->IsOpened() || !offer->offerButton->CanBeClicked()) continue;
            LetGo();
            return Tap(offer->offerButton->Object());
        }
    }

    // Each once.
    void WatchAdverts() {
        if (UIBlocker::IsBlocking()) return;
        for (const UIAdButton* key : Game().FindAll<UIAdButton>()) {
            if (!key->CanBeClicked() || !key->AdAvailable() || key->AdDisabled() ||
                !watched_.insert(key).second)
                continue;
            LetGo();
            Tap(key->Object());
            Pellum::CloseAdvert(true);
            played_ += kAdvert;
            return;
        }
    }

    void ChangeGems() {
        static const std::vector<ItemPurchaseData> items = ReadShopItems();
        for (const ItemPurchaseData& item : items) {
            constexpr int kWorthIt = 25;
            const RewardItem& cost = item.CostItemData;
            if (item.RewardItemData.type != RewardType::Tokens || cost.amount < kWorthIt ||
                !CurrencyManager::instance->TrySpend(cost.type, cost.amount, "PurchaseItem"))
                continue;
            RewardManager::ApplyReward(Reward::Make(true, "PurchaseItem", {item.RewardItemData}));
            owned_.gemsSpent += static_cast<float>(cost.amount);
        }
    }

    // The cheapest star of all. He plays as who has most of them.
    void BuyStars() {
        if (MissionFlow::IsAtMissions()) return;
        HeroManager& roster = *HeroManager::instance;
        HeroType cheapest = HeroType::outfit_none, best = HeroManager::GetSelected();
        int price = CurrencyManager::instance->GetCurrency(RewardType::Tokens) + 1, heroes = 0;
        for (const HeroType hero : roster.GetAllPlayableHeroTypes()) {
            if (!roster.IsUnlocked(hero)) continue;
            ++heroes;
            if (roster.GetLevel(hero) > roster.GetLevel(best)) best = hero;
            const int cost = roster.GetUpgradeCost(hero);
            if (cost <= 0 || cost >= price ||
                roster.GetDefinition(hero).rarity == HeroSO::RarityType::Mythical)
                continue;
            cheapest = hero;
            price = cost;
        }
        if (std::exchange(heroes_, heroes) < heroes) News();
        if (cheapest != HeroType::outfit_none && roster.Upgrade(cheapest)) News();
        if (best != HeroManager::GetSelected()) roster.Select(best);
    }

    void GoOnMissions() {
        if (!InLevel() || Playing() || !Missions::Get().IsMissionsUnlocked() || MissionFlow::IsAtMissions())
            return;
        for (const std::optional<MissionData>& mission : MissionsManager::LoadMissions()) {
            if (!mission || mission->IsCompleted || !mission->IsAvailable ||
                mission->MissionType != GameModeType::Stealth ||
                !triedMissions_.insert(mission->Difficulty).second)
                continue;
            LetGo();
            return MissionsManager::EnterMission(*mission);
        }
    }

    std::optional<FairPlayer> player_;
    Possessions owned_;
    float played_ = 0, lastNews_ = 0;  // seconds
    bool watchesAdverts_ = false;
    int heroes_ = 0;
    const void* heardQuests_ = nullptr;
    std::set<std::string> seen_;
    std::set<const void*> watched_;
    std::set<MissionDifficulty> triedMissions_;
};

}  // namespace

TEST_F(FairDays, NineMinutesBringASecondHeroAndStars) {
    BeginLife(3, false);
    PlayUntil(9);
    const Possessions owned = Owned();
    EXPECT_GE(owned.heroes, 2);
    EXPECT_GE(owned.stars, 2);
    EXPECT_GE(owned.contracts, 3);
}

// FAIR_SEEDS says how many players live through two weeks, FAIR_ADVERTS that they watch all adverts,
// FAIR_DAYS how many days they play, and FAIR_MINUTES how long on each.
TEST_F(FairDays, ThereIsAlwaysSomethingToWin) {
    const int first = Number("FAIR_FIRST", 1), seeds = Number("FAIR_SEEDS", 0),
              days = Number("FAIR_DAYS", 14);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const std::pair<const char*, float> moments[] = {{"15 minutes", 15.0f},
                                                     {"a day", minutesADay_},
                                                     {"a week", 7 * minutesADay_},
                                                     {"two weeks", 14 * minutesADay_}};
    std::map<float, Possessions> owned;
    std::map<std::string, int> lost;
    float firstHour = 0;
    for (int seed = first; seed < first + seeds; ++seed) {
        BeginLife(static_cast<uint64_t>(seed), Number("FAIR_ADVERTS", 0) != 0);
        for (int day = 1; day <= days; ++day) {
            for (const auto& [name, minutes] : moments) {
                if (minutes <= static_cast<float>(day - 1) * minutesADay_ ||
                    minutes > static_cast<float>(day) * minutesADay_)
                    continue;
                PlayUntil(minutes);
                const Possessions now = Owned();
                for (const auto& [what, amount] : Possessions::kAll) owned[minutes].*amount += now.*amount;
            }
            PlayUntil(static_cast<float>(day) * minutesADay_);
            if (static_cast<float>(day) * minutesADay_ <= 60) firstHour = std::max(firstHour, longestWait_);
            SleepUntilTomorrow();
        }
        for (const auto& [level, times] : lost_) lost[level] += times;
        End();
    }
    std::printf("%-12s", "after");
    for (const auto& [what, amount] : Possessions::kAll) std::printf(" %10s", what);
    for (const auto& [name, minutes] : moments) {
        std::printf("\n%-12s", name);
        for (const auto& [what, amount] : Possessions::kAll)
            std::printf(" %10.1f", owned[minutes].*amount / static_cast<float>(seeds));
    }
    std::printf("\nlongest wait for something new in the first hour: %.1f minutes\nlost most often:",
                firstHour / 60);
    std::vector<std::pair<int, std::string>> worst;
    for (const auto& [level, times] : lost) worst.emplace_back(times, level);
    std::ranges::sort(worst, std::greater());
    for (size_t i = 0; i < std::min<size_t>(worst.size(), 8); ++i)
        std::printf(" %s %d ", worst[i].second.c_str(), worst[i].first);
    std::printf("\n");
    EXPECT_LE(firstHour, 8 * 60);
}

}  // namespace game
