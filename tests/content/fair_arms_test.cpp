#include "support/fair_game.h"
#include "support/side_by_side.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {

// Who fights, and with what.
struct Fighter {
    std::string name;  // in the table
    HeroType hero = kFirstHero;
    std::string weapon, upgrade;  // "": the hero's own, without an upgrade
    int price = 0;                // of weapon and upgrade
};

// From most contracts: guards of most kinds, shields, zombies, the mini boss and three bosses.
constexpr const char* kLevels[] = {"board_room_2", "cold_start_4", "deep_freeze_4", "deep_freeze_5",
                                   "payroll_1",    "payroll_5",    "overtime_3",    "overtime_2",
                                   "whiteout_3",   "whiteout_5",   "clinic_ward",   "night_audit_3",
                                   "handshake_2",  "high_water_3", "flagship_2"};

// Lets a fighter play each of these levels, unhurt and with nothing but his arms.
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
                KeyValueStore::Shared().Set("G_Inv_SecondaryWeapon", fighter.weapon);
                KeyValueStore::Shared().Set("G_Inv_WeaponUpgrades_0", fighter.upgrade);
                const Visit visit = PlayOnTheRoad(level, static_cast<uint64_t>(seed), Style::Fair,
                                                  fighter.hero, Number("FAIR_STARS", 6));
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
};

// Each fighter plays each level FAIR_SEEDS times. FAIR_FIGHTER picks those whose name begins so,
// FAIR_PROCESSES says how many fight at once.
void LetFight(std::vector<Fighter> fighters) {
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
}

// Lets the first hero fight with each weapon but those with which other heroes begin.
void LetFightWithEachWeapon(bool upgraded) {
    std::vector<Fighter> fighters;
    for (const WeaponKind& weapon : WeaponKinds()) {
        if (weapon.isDefault && weapon.hero != kFirstHero) continue;
        const int price = weapon.isDefault ? 0 : weapon.price;
        if (!upgraded) {
            fighters.push_back({weapon.id, kFirstHero, weapon.id, "", price});
            continue;
        }
        for (const WeaponUpgradeKind& upgrade : weapon.upgrades)
            fighters.push_back({weapon.id + " with " + upgrade.id, kFirstHero, weapon.id, upgrade.id,
                                price + upgrade.price});
    }
    LetFight(fighters);
}

class FairArms : public testing::Test {
protected:
    void SetUp() override {
        if (!std::getenv("FAIR_SEEDS")) GTEST_SKIP() << "FAIR_SEEDS says how often each goes to each level";
    }
};

}  // namespace

TEST_F(FairArms, EachWeapon) { LetFightWithEachWeapon(false); }
TEST_F(FairArms, EachUpgradedWeapon) { LetFightWithEachWeapon(true); }
TEST_F(FairArms, EachHero) {
    std::vector<Fighter> fighters;
    for (const HeroType hero : HeroTypeExtensions::All().subspan(1))
        fighters.push_back({HeroTypeExtensions::GetId(hero), hero, "", "", 0});
    LetFight(fighters);
}

}  // namespace game
