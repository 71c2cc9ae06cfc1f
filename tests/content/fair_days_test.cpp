#include <map>

#include "engine/canvas/scroll_view.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/save/states_hero.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/quests/quest_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_perk.h"
#include "game/player/inventory/player_weapon.h"
#include "game/road/progression/core_loop_pack.h"
#include "game/road/progression/mission_flow.h"
#include "support/fair_game.h"
#include "support/side_by_side.h"
#include "support/wishes.h"

namespace game {
namespace {

constexpr const char *kMet = "met", *kWonAtOnce = "won at first sight";

// Somebody who comes back every day, on a clock that moves on over night, and taps whatever the screen offers
// him: heroes, shop, gifts, quests, missions, live events.
class FairDays : public FairGame {
protected:
    FairDays() {
        seesNews_ = buysAllHeCan_ = true;
        knowsTheEvents = hadHisOffer = false;
        longest_ = 300;
    }

    void BeginLife(uint64_t seed) {
        seed_ = seed;
        Random::Seed(seed);
        wishes_.watchesAdverts = Number("FAIR_ADVERTS", 0) != 0;
        wishes_.taste = seed;
        player_.emplace(seed);
        Start();
        KeepDiary();
    }
    // Plays until the player has played so long, all days together.
    void PlayUntil(float minutes) {
        while (played_ < 60 * minutes) {
            const int64_t before = Time::Tick();
            PlayOn(*player_, Style::Fair);
            played_ += static_cast<float>(Time::Tick() - before) * Time::kTick;
            if (const std::optional<Visit> visit = Ended()) {
                Remember(*visit);
                if (visit->stuck) StartAnew();  // the player gives up
            }
            if (Time::Tick() % kBetweenLooks == 0) LookForNews();
            if (played_ - lastDeed_ > kStuck) {
                ReportWhereHeIsStuck();
                StartAnew();
            }
        }
    }
    void SleepUntilTomorrow(float minutesADay) {
        KeyValueStore::Shared().Flush();
        MoveClock(std::chrono::minutes(24 * 60 - static_cast<int>(minutesADay)));
        wishes_.Sleep();
        StartAnew();
    }

    // What the player owns now.
    std::map<std::string, float> Owned() const {
        std::map<std::string, float> owned = done_;
        const HeroManager& roster = *HeroManager::instance;
        for (const HeroType hero : roster.GetAllPlayableHeroTypes()) {
            if (!roster.IsUnlocked(hero)) continue;
            ++owned["heroes"];
            owned["stars"] += static_cast<float>(roster.GetLevel(hero));
        }
        owned["contracts"] = static_cast<float>(CoreLoopFlowState::instance->CurrentPackIndex.Value());
        owned["missions"] = static_cast<float>(MissionFlow::GetMissionsCompletedAmount());
        for (const auto& [name, type] : kWallet)
            owned[name] = static_cast<float>(CurrencyManager::instance->GetCurrency(type));
        return owned;
    }

    Tables tables_;
    float longestWait_ = 0;  // seconds of play without anything new

private:
    static constexpr int kBetweenLooks = 45;   // ticks
    static constexpr int kLook = 60;           // ticks that the player needs to see what a screen shows
    static constexpr float kStuck = 400;       // seconds
    static constexpr float kFirstHour = 3600;  // seconds; later, a new star or quest counts as something new
    static constexpr std::pair<const char*, RewardType> kWallet[] = {
        {"money", RewardType::Money}, {"tokens", RewardType::Tokens}, {"gems", RewardType::Gems}};

    void StartAnew() {
        KillAndStart();
        ForgetLevel();
        KeepDiary();
    }
    void KeepDiary() {
        lastWish_ = menuSince_ = 0;  // each game counts its ticks from 0
        SceneObject& memory = Game().Persistent().Create("what he did today");
        CurrencyManager::EventChanged.Add(
            &memory, [this](RewardType type, int change, int, const std::string& reason) {
                for (const auto& [name, ofType] : kWallet)
                    if (type == ofType)
                        tables_[std::string(name) + (change > 0 ? " won" : " spent")][reason] +=
                            static_cast<float>(std::abs(change));
            });
        QuestManager::QuestCompleted.Add(&memory, [this](Quest& quest) {
            ++done_["quests"];
            Tell("completes " + quest.Kind());
        });
    }

    // --- what the player does before he plays
    const UIButton* NextKey() override {
        if (wishes_.WaitsForAdvert()) return nullptr;
        const UIButton* wish = wishes_.Next();
        if (wish && PullsIntoView(*wish)) return nullptr;
        if (wish) {
            lastWish_ = Time::Tick();
            lastDeed_ = played_;
            wishes_.Tapped(*wish);
        }
        if (wish) Tell("taps " + wish->Object().Name());
        // The player waits for what he has asked for, and looks at it.
        return wish || Time::Tick() - lastWish_ < kLook ? wish : WayOn();
    }
    // Drags the list that hides the button a little. False when no list does.
    bool PullsIntoView(const UIButton& key) {
        constexpr int kDrag = 10;  // ticks
        const ScrollView* list = key.Object().GetComponentInParents<ScrollView>();
        const Vec2 place = key.Object().Rectangle()->CenterOnScreen();
        if (!list || list->Object().Rectangle()->Contains(place)) return false;
        const auto onScreen = [](Vec2 pixels) {
            const Vec2 part = pixels / Input::ScreenSize();
            return Vec2(part.x, 1 - part.y);
        };
        const Vec2 from = list->Object().Rectangle()->CenterOnScreen();
        const float reach = Input::ScreenSize().y / 5, way = std::clamp(from.y - place.y, -reach, reach);
        LetGo();
        Input::Press(2, onScreen(from));
        for (int tick = 1; tick <= kDrag; ++tick) {
            Game().Tick();
            Input::Move(2, onScreen(from + Vec2(0, way * static_cast<float>(tick) / kDrag)));
        }
        Game().Tick(kDrag);  // so that the list stands still
        Input::Release(2);
        Game().Tick();
        return true;
    }
    bool Lingers() override {
        if (Gameplay::mode == GameModeType::EventTower) return true;  // the hero can't be steered in the hub
        if (Playing() || !UISystem::Has(typeid(UIMainMenu))) return false;
        const bool atMenu = UISystem::IsOpened<UIMainMenu>();
        if (!atMenu || UISystem::IsAnimating<UIMainMenu>()) menuSince_ = Time::Tick();
        return atMenu && Time::Tick() - std::max(lastWish_, menuSince_) < kLook;
    }

    void ReportWhereHeIsStuck() {
        lastDeed_ = played_;
        std::string windows = Level();
        for (const auto& [type, window] : UISystem::instance->Windows())
            if (window->IsOpened()) windows += ", " + window->Object().Name();
        Tell("is stuck at " + windows);
        ADD_FAILURE() << "after " << played_ / 60 << " minutes nothing leads on from " << windows
                      << (UIBlocker::IsBlocking() ? ", which is blocked" : "");
    }

    void Tell(const std::string& deed) const {
        if (Number("FAIR_TRACE", 0) != 0)
            std::printf("player %d, %6.1f min: %s\n", static_cast<int>(seed_), played_ / 60, deed.c_str());
    }

    // --- what the player remembers
    void Remember(const Visit& visit) {
        Tell((visit.won ? "wins " : "loses ") + visit.level + " after " +
             std::to_string(static_cast<int>(visit.seconds)) + " s " + visit.killer + HowHeStands());
        lastDeed_ = played_;
        wishes_.Played(visit.won);
        ++tables_["played"][visit.level];
        if (!visit.won) {
            ++done_["deaths"];
            ++tables_["lost"][visit.level];
        }
        if (seen_.insert(visit.level).second) News(visit.level);
        if (CurrentFlow() == LevelFlowType::Core) RememberContract(visit);
    }
    // Counts whether the player won a level that he saw for the first time in this contract.
    void RememberContract(const Visit& visit) {
        const CoreLoopPack& road = CoreLoopPack::Shared();
        const auto place = [&](int pack) {
            const auto& levels = road.GetLevelPack(pack).levelsQueue;
            return std::ranges::find(levels, visit.level,
                                     [](const LevelInfo& level) {
                                         return std::filesystem::path(level.scene.scenePath).stem().string();
                                     }) -
                   levels.begin();
        };
        int pack = CoreLoopFlowState::instance->CurrentPackIndex.Value();
        if (place(pack) == road.GetLevelCount(pack)) --pack;  // the player has finished it
        if (pack < 0 || !met_.insert({pack, visit.level}).second) return;
        const bool boss = place(pack) == road.GetLevelCount(pack) - 1;
        const std::string row =
            (pack < 10 ? "contract  " : "contract ") + std::to_string(pack) + (boss ? ", boss" : ", levels");
        ++tables_[kMet][row];
        if (visit.won) ++tables_[kWonAtOnce][row];
    }
    static std::string HowHeStands() {
        if (!HeroManager::instance) return "";
        const std::string id = HeroManagerState::instance->SelectedHero.Value();
        const std::optional<HeroType> hero = HeroTypeExtensions::FromId(id);
        return ", " + id + " with " + std::to_string(hero ? HeroManager::instance->GetLevel(*hero) : 0) +
               " stars, difficulty " + std::to_string(AdaptiveDifficultyState::instance->Difficulty.Value()) +
               (CurrentFlow() == LevelFlowType::Core
                    ? ", contract " + std::to_string(CoreLoopFlowState::instance->CurrentPackIndex.Value())
                    : "");
    }
    void LookForNews() {
        if (!HeroManager::instance || !CurrencyManager::instance || MissionFlow::IsAtMissions()) return;
        const std::map<std::string, float> owned = Owned();
        for (const char* thing : {"heroes", "missions", "stars", "quests"}) {
            if (!owned.contains(thing) || std::exchange(known_[thing], owned.at(thing)) >= owned.at(thing))
                continue;
            const bool isSmall = std::string_view(thing) == "stars" || std::string_view(thing) == "quests";
            if (!isSmall || played_ > kFirstHour) News(thing);
        }
        if (PlayerInventory::instance)
            for (const PlayerItem* item : PlayerInventory::instance->GetTakenItems())
                if (had_.insert(item->id).second) News(item->id);
        const int tower = TeslaFlowState::instance->CurrentPackIndex.Value();
        if (std::exchange(tower_, tower) < tower) ++done_["towers"];
        const bool passed = IceBaseEventState::instance->IsEventRunning() && IceBaseEventFlow::instance &&
                            IceBaseEventFlow::instance->IsChainPassed();
        if (passed && !std::exchange(baseIsWon_, passed)) ++done_["ice bases"];
        baseIsWon_ = passed;
    }
    void News(const std::string& thing) {
        Tell("has something new: " + thing);
        longestWait_ = std::max(longestWait_, played_ - lastNews_);
        lastNews_ = played_;
    }

    uint64_t seed_ = 0;
    Wishes wishes_;
    std::optional<FairPlayer> player_;
    std::map<std::string, float> done_, known_;
    std::set<std::string> seen_;                      // levels
    std::set<std::string> had_;                       // weapons, perks, upgrades
    std::set<std::pair<int, std::string>> met_;       // levels, by contract
    float played_ = 0, lastDeed_ = 0, lastNews_ = 0;  // seconds
    int64_t lastWish_ = 0, menuSince_ = 0;            // tick
    int tower_ = 0;                                   // the one that the player climbs
    bool baseIsWon_ = false;
};

// One of many players, in a process of his own.
class Player final : public FairDays {
public:
    // Returns the tables, with what the player owned at these moments, in minutes of play.
    Tables Live(uint64_t seed, int days, float minutesADay, const std::map<float, std::string>& moments) {
        BeginLife(seed);
        for (int day = 1; day <= days; ++day) {
            const float end = static_cast<float>(day) * minutesADay;
            for (auto moment = moments.upper_bound(end - minutesADay);
                 moment != moments.end() && moment->first <= end; ++moment) {
                PlayUntil(moment->first);
                PassUntil([] { return HeroManager::instance && CurrencyManager::instance; });
                tables_["after " + moment->second] = Owned();
            }
            PlayUntil(end);
            const std::string name = end <= 60 ? "first hour" : "day " + std::to_string(day);
            float& wait = tables_["longest wait for something new, in minutes"][name];
            wait = std::max(wait, std::exchange(longestWait_, 0.0f) / 60);
            if (end <= 60) EXPECT_LE(wait, 10) << "with seed " << seed;
            SleepUntilTomorrow(minutesADay);
        }
        return tables_;
    }
    void TestBody() override {}
};

// Prints the average of all players: first what they owned when, then everything else, the most first.
void Print(const Tables& tables, float players) {
    constexpr const char* kColumns[] = {"heroes",    "stars",  "contracts", "missions", "quests", "towers",
                                        "ice bases", "deaths", "money",     "tokens",   "gems"};
    std::printf("\n|");
    for (const char* column : kColumns) std::printf(" | %s", column);
    std::printf(" |\n|---");
    for (size_t i = 0; i < std::size(kColumns); ++i) std::printf("|--:");
    std::printf("|\n");
    for (const auto& [table, rows] : tables) {
        if (!table.starts_with("after ")) continue;
        std::printf("| %s", table.c_str());
        for (const char* column : kColumns)
            std::printf(" | %.1f", rows.contains(column) ? rows.at(column) / players : 0.0f);
        std::printf(" |\n");
    }
    if (tables.contains(kMet))
        for (const auto& [row, times] : tables.at(kMet)) {
            const auto& won = tables.at(kWonAtOnce);
            std::printf("%s: %.0f of 100 won at first sight\n", row.c_str(),
                        won.contains(row) ? 100 * won.at(row) / times : 0.0f);
        }
    for (const auto& [table, rows] : tables) {
        if (table.starts_with("after ") || table == kMet || table == kWonAtOnce) continue;
        std::vector<std::pair<float, std::string>> sorted;
        for (const auto& [row, value] : rows) sorted.emplace_back(value / players, row);
        std::ranges::sort(sorted, std::greater());
        std::printf("\n%s:", table.c_str());
        for (const auto& [value, row] : sorted) std::printf(" %s %.1f,", row.c_str(), value);
        std::printf("\n");
    }
}

}  // namespace

TEST_F(FairDays, NineMinutesBringASecondHeroAndStars) {
    BeginLife(3);
    PlayUntil(9);
    const auto owned = Owned();
    EXPECT_GE(owned.at("heroes"), 2);
    EXPECT_GE(owned.at("stars"), 2);
    EXPECT_GE(owned.at("contracts"), 3);
}

// FAIR_SEEDS says how many players live through two weeks, FAIR_PROCESSES how many of them at once,
// FAIR_ADVERTS that they watch all adverts, FAIR_DAYS how many days they play, and FAIR_MINUTES how long on
// each.
TEST(FairLives, ThereIsAlwaysSomethingToWin) {
    const auto number = [](const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    };
    const int seeds = number("FAIR_SEEDS", 0), days = number("FAIR_DAYS", 14);
    if (seeds == 0) GTEST_SKIP() << "FAIR_SEEDS says how many players are to judge";
    const auto minutes = static_cast<float>(number("FAIR_MINUTES", 20));
    const std::map<float, std::string> moments{
        {15, "15 minutes"}, {minutes, "a day"}, {7 * minutes, "a week"}, {14 * minutes, "two weeks"}};
    Print(PlayBesideEachOther(number("FAIR_FIRST", 1), seeds, number("FAIR_PROCESSES", 4),
                              [&](uint64_t seed) { return Player().Live(seed, days, minutes, moments); }),
          static_cast<float>(seeds));
}

}  // namespace game
