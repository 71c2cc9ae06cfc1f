#include <cmath>
#include <filesystem>

#include "game/economy/heroes/hero_manager.h"
#include "game/road/progression/core_loop_pack.h"
#include "support/fair_game.h"
#include "support/side_by_side.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

// Who fights, and with what.
struct Fighter {
    std::string name;  // in the table
    HeroType hero = kFirstHero;
    std::string weapon, upgrade;  // none: his own
    int price = 0;                // of both
};

// From the whole road: guards of most kinds, shields, zombies, the mini boss and three bosses.
constexpr const char* kLevels[] = {"board_room_2", "cold_start_4", "deep_freeze_4", "deep_freeze_5",
                                   "payroll_1",    "payroll_5",    "overtime_3",    "overtime_2",
                                   "whiteout_3",   "whiteout_5",   "clinic_ward",   "night_audit_3",
                                   "handshake_2",  "high_water_3", "flagship_2"};

// Comes to each of these levels as on the road, well and with nothing but his arms.
class Arena final : public FairGame {
public:
    static constexpr const char *kVisits = "visits", *kWon = "won", *kSeconds = "seconds",
                                *kHealth = "health";

    Tables Fight(const Fighter& fighter, int visits) {
        Tables tables;
        const char* wanted = std::getenv("FAIR_LEVELS");
        for (const std::string level : kLevels) {
            if (wanted && !level.starts_with(wanted)) continue;
            for (int seed = 1; seed <= visits; ++seed) {
                const Visit visit = VisitOnce(fighter, level, static_cast<uint64_t>(seed));
                EXPECT_FALSE(visit.stuck) << fighter.name << " in " << level << " with seed " << seed;
                ++tables[kVisits][fighter.name];
                tables[kHealth][fighter.name] += visit.won ? visit.healthAfter : 0;
                tables[kWon][fighter.name] += visit.won;
                tables[kSeconds][fighter.name] += visit.won ? visit.seconds : 0;
                if (!visit.won) ++tables[fighter.name][level];
            }
        }
        return tables;
    }
    void TestBody() override {}

private:
    Visit VisitOnce(const Fighter& fighter, const std::string& level, uint64_t seed) {
        const auto [contract, place] = PlaceOf(level);
        const std::string hero = HeroTypeExtensions::GetId(fighter.hero);
        KeyValueStore& saved = KeyValueStore::Shared();
        for (int service = 0; service < 3; ++service)  // else their progress is reset
            saved.Set("G_GameService_" + std::to_string(service), std::string("1.0.0"));
        saved.Set("G_Current_Pack", contract);
        saved.Set("G_Current_Level", place);
        saved.Set("G_SelectedOutfit", hero);
        saved.Set("G_Outfit_" + hero, 1);
        saved.Set(hero + "_stars", Number("FAIR_STARS", 6));
        saved.Set("Difficulty_intPrefs", 5);  // of the enemies whom such heroes meet
        saved.Set("G_Inv_SecondaryWeapon", fighter.weapon);
        saved.Set("G_Inv_WeaponUpgrades_0", fighter.upgrade);
        Random::Seed(seed);
        Start();
        FairPlayer player(seed);
        std::optional<Visit> visit;
        for (float waited = 0; !visit && waited < 2 * longest_; waited += Time::kTick) {
            PlayOn(player, Style::Fair);
            visit = Ended();
        }
        BreakOff();
        End();
        return visit.value_or(Visit{.level = level, .stuck = true, .killer = "never began"});
    }
    // The contract of the first lap, and the level's number in it.
    static std::pair<int, int> PlaceOf(const std::string& level) {
        const CoreLoopPack& road = CoreLoopPack::Shared();
        for (int contract = 0; contract < road.GetDifferentPacksCount(); ++contract) {
            const auto& levels = road.GetLevelPack(contract).levelsQueue;
            for (int place = 0; place < std::ssize(levels); ++place)
                if (std::filesystem::path(levels[static_cast<size_t>(place)].scene.scenePath).stem() == level)
                    return {contract, place};
        }
        ADD_FAILURE() << "no contract has the level " << level;
        return {0, 0};
    }
};

// FAIR_SEEDS times in each level; FAIR_FIGHTER picks those whose name begins so, FAIR_PROCESSES says how many
// fight at once.
Tables LetFight(std::vector<Fighter> fighters) {
    const auto number = [](const char* name, int otherwise) {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    };
    if (const char* wanted = std::getenv("FAIR_FIGHTER"))
        std::erase_if(fighters, [=](const Fighter& fighter) { return !fighter.name.starts_with(wanted); });
    const int visits = number("FAIR_SEEDS", 1);
    const Tables tables =
        PlayBesideEachOther(0, static_cast<int>(fighters.size()), number("FAIR_PROCESSES", 4),
                            [&](uint64_t i) { return Arena().Fight(fighters[i], visits); });
    std::printf("\n| | price | won | seconds | health left | lost most in |\n|---|--:|--:|--:|--:|---|\n");
    std::ranges::stable_sort(fighters, {}, &Fighter::price);
    for (const auto& [name, hero, weapon, upgrade, price] : fighters) {
        const auto sum = [&](const char* table) {
            return tables.contains(table) && tables.at(table).contains(name) ? tables.at(table).at(name) : 0;
        };
        const float all = sum(Arena::kVisits), won = std::max(1.0f, sum(Arena::kWon));
        std::printf("| %s | %d | %.0f %% | %.0f | %.0f %% |", name.c_str(), price,
                    100 * sum(Arena::kWon) / all, sum(Arena::kSeconds) / won,
                    100 * sum(Arena::kHealth) / won);
        if (tables.contains(name)) {
            std::vector<std::pair<float, std::string>> lost;
            for (const auto& [level, times] : tables.at(name)) lost.emplace_back(times, level);
            std::ranges::sort(lost, std::greater());
            for (size_t i = 0; i < std::min<size_t>(4, lost.size()); ++i)
                std::printf(" %s %.0f", lost[i].second.c_str(), lost[i].first);
        }
        std::printf(" |\n");
    }
    return tables;
}

}  // namespace

TEST(FairArms, EachWeapon) {
    if (!std::getenv("FAIR_SEEDS"))
        GTEST_SKIP() << "FAIR_SEEDS says how often each weapon goes to each level";
    std::vector<Fighter> fighters;
    for (const WeaponKind& weapon : WeaponKinds()) {
        if (weapon.isDefault && weapon.hero != kFirstHero) continue;
        const int price = weapon.isDefault ? 0 : weapon.price;
        fighters.push_back({weapon.id, kFirstHero, weapon.id, "", price});
        for (const WeaponUpgradeKind& upgrade : weapon.upgrades)
            fighters.push_back({weapon.id + " with " + upgrade.id, kFirstHero, weapon.id, upgrade.id,
                                price + upgrade.price});
    }
    LetFight(fighters);
}

TEST(FairArms, EachHero) {
    if (!std::getenv("FAIR_SEEDS")) GTEST_SKIP() << "FAIR_SEEDS says how often each hero goes to each level";
    std::vector<Fighter> fighters;
    for (const HeroType hero : HeroTypeExtensions::All().subspan(1))
        fighters.push_back({HeroTypeExtensions::GetId(hero), hero, "", "", 0});
    LetFight(fighters);
}

}  // namespace game
