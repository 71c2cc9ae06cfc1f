#include "game/economy/economy_rules.h"

#include <algorithm>
#include <set>

#include "engine/core/enum_names.h"
#include "game/base/collection_ext.h"
#include "game/economy/economy_assets.h"

namespace game {
namespace {
using Kind = BestPrizeSettings::Kind;

class Rules {
public:
    explicit Rules(EconomyAssets& assets) : assets_(assets) {}

    std::vector<std::string> FindMistakes() {
        CheckHeroes();
        CheckCosts();
        for (const auto& [place, generator] : assets_.Generators()) CheckPacks(place, *generator);
        CheckMissions();
        Expect(assets_.limitedHeroOfferRewardGenerator.cycleRewardPack.bestPrize.countToMaxProbability == 1,
               "content/economy/rewards/limited_hero_offer.json: cyclePack.bestPrize.countToMaxProbability",
               "1, or the hero that the player was promised comes in 1 of 100 cases");
        CheckPromise();
        for (const KnownEvent& event : kKnownEvents)
            CheckWheel(std::string(event.files) + "_event",
                       assets_.GetEventGenerators(event.type).rouletteRewardGenerator);
        return std::move(mistakes_);
    }

private:
    void Expect(bool holds, const std::string& place, const std::string& expected) {
        if (!holds) mistakes_.push_back(place + ": expected " + expected);
    }

    void CheckPromise() {
        const auto& offers = assets_.limitedHeroOfferRewardGenerator.cycleRewardPack.offers;
        const auto isSure = [](const RewardOffer::Range& range) { return range[1] == range[0] + 1; };
        Expect(!offers.empty() && isSure(offers[0].moneyRange) && isSure(offers[0].tokensRange),
               "content/economy/rewards/limited_hero_offer.json: cyclePack.offers[0]",
               "money and tokens without chance, such as [1000, 1001], since the player is promised them");
    }

    void CheckHeroes() {
        const std::string file = "content/economy/heroes.json: ";
        std::set<HeroType> listed;
        for (const HeroSO& hero : assets_.heroes) {
            const std::string place = "heroes: " + NameOf(hero.heroType);
            Expect(listed.insert(hero.heroType).second, place, "each hero once");
            const bool mythical = hero.rarity == HeroSO::RarityType::Mythical;
            const int stars = mythical ? 40 : 10;
            Expect(std::ssize(hero.healthByUpgrades) == stars + 1, place + ".health",
                   std::to_string(stars + 1) + " numbers, for 0 to " + std::to_string(stars) + " stars");
            Expect(std::ranges::all_of(hero.healthByUpgrades, [](int health) { return health > 0; }),
                   place + ".health", "only numbers above 0");
            for (const HeroSO::StarAbility& ability : hero.starsToAbilities)
                Expect(ability.star >= 1 && ability.star <= stars && !ability.ability.item.empty(),
                       place + ".abilities", "an item for a star from 1 to " + std::to_string(stars));
            Expect(mythical == Contains(assets_.eventHeroes.heroes, &hero), place + ".rarity",
                   "Mythical for the heroes of the events and for no others");
        }
        const std::set eventHeroes(assets_.eventHeroes.heroes.begin(), assets_.eventHeroes.heroes.end());
        Expect(eventHeroes.size() == std::size(kKnownEvents), file + "eventHeroes",
               "a hero of its own for each event");
        for (const HeroType hero : HeroTypeExtensions::All())
            Expect(hero == kNoHero || listed.contains(hero), "heroes", "also " + NameOf(hero));
        const auto isDefault = [](const HeroSO& hero) {
            return hero.heroType == kFirstHero && hero.availableByDefault;
        };
        Expect(std::ranges::any_of(assets_.heroes, isDefault), "heroes",
               "outfit_default with availableByDefault");
        Expect(assets_.heroCycles.contains("Give"), file + "heroCycles", "the order Give");
        for (auto& [name, cycle] : assets_.heroCycles) {
            Expect(!cycle.Heroes().empty(), file + "heroCycles." + name, "at least one hero");
            for (const HeroSO* hero : cycle.Heroes())
                Expect(!hero->availableByDefault, file + "heroCycles." + name,
                       "no hero whom every player has, such as " + NameOf(hero->heroType));
        }
    }

    void CheckCosts() {
        const std::string file = "content/economy/hero_upgrades_cost.json: ";
        const UpgradeCostsSO& costs = assets_.upgradeCosts;
        for (const auto& [rarity, name] : EnumNames<HeroSO::RarityType>()) {
            const std::string place = file + "presets (" + std::string(name) + ")";
            Expect(
                std::ranges::count(costs.Costs().presets, rarity, &UpgradeCostsSO::RarityPreset::rarity) == 1,
                place, "an entry for each rarity");
            // The heroes of the live events, who are Mythical, cost shards and need no prices here.
            for (int level = 0; rarity != HeroSO::RarityType::Mythical && level < 10; ++level)
                Expect(
                    costs.GetUpgradeCost(rarity, level) > 0, place,
                    "a price for star " + std::to_string(level + 1) + ", or the master look is out of reach");
        }
        for (int level = 0; level < 10; ++level)
            Expect(costs.GetOnboardingCost(level) > 0, file + "onboardingCosts",
                   "a price for star " + std::to_string(level + 1));
    }

    void CheckPacks(const std::string& place, RewardGenerator& generator) {
        const RewardGenerator::NamedPacks packs = generator.Packs();
        for (const auto& [name, pack] : packs) {
            // A generator with a pack for each of its cases never uses its cycle pack, so that one may be
            // empty.
            if (pack->offers.empty() && pack == &generator.cycleRewardPack && packs.size() > 2) continue;
            CheckPack(place + name, *pack, PagesOf(generator));
        }
    }

    // How many offers the screen for this generator's rewards has room for; each is a page of its own.
    size_t PagesOf(const RewardGenerator& generator) const {
        constexpr size_t kBossChests = 3;
        if (&generator == &assets_.bossRewardGenerator || &generator == &assets_.miniBossRewardGenerator ||
            &generator == &assets_.eventBossRewardGenerator)
            return kBossChests;
        // A wheel has no pages: it draws its slots from the rewards of all offers.
        return dynamic_cast<const RouletteRewardGenerator*>(&generator) ? 100 : 1;
    }

    void CheckPack(const std::string& place, const RewardPack& pack, size_t pages) {
        Expect(!pack.rewardPlace.empty(), place + ".rewardPlace", "a name for the statistics");
        Expect(!pack.offers.empty() && pack.offers.size() <= pages, place + ".offers",
               "1 to " + std::to_string(pages) + " offers, as its screen has chests");
        for (size_t i = 0; i < pack.offers.size(); ++i) {
            const RewardOffer& offer = pack.offers[i];
            const std::string there = place + ".offers[" + std::to_string(i) + "]";
            Expect(i > 0 || !offer.basedOnPrevious, there,
                   "no basedOnPrevious: there is no offer before the first");
            Expect(!offer.basedOnPrevious || offer.multiplicationCoefficient > 0,
                   there + ".multiplicationCoefficient", "a number above 0");
            for (const RewardOffer::Range& range :
                 {offer.moneyRange, offer.tokensRange, offer.shardsRange, offer.gemsRange})
                Expect(range[0] >= 0 && range[0] <= range[1], there, "ranges that go up, such as [100, 201]");
        }
        CheckBestPrize(place, pack);
    }

    void CheckBestPrize(const std::string& place, const RewardPack& pack) {
        const BestPrizeSettings& prize = pack.bestPrize;
        if (prize.kind == Kind::NoBestPrizeGenerator) return;
        Expect(std::ranges::any_of(pack.offers,
                                   [](const RewardOffer& offer) { return offer.heroProbabilityWeight > 0; }),
               place + ".offers",
               "an offer with a heroProbabilityWeight above 0, which holds the best prize");
        for (const float chance : {prize.probability, prize.probabilityHigh, prize.probabilityLow,
                                   prize.probabilityGrowthRange[0], prize.probabilityGrowthRange[1]})
            Expect(chance >= 0 && chance <= 1, place + ".bestPrize", "chances from 0 to 1");
        Expect(prize.countToMaxProbability > 0, place + ".bestPrize.countToMaxProbability",
               "a number above 0");
        if (prize.kind != Kind::SimpleSpinBestPrizeGenerator)
            Expect(!prize.heroesToGive.empty(), place + ".bestPrize.heroesToGive",
                   "the name of a hero cycle");
    }

    void CheckMissions() {
        const std::string file = "content/economy/rewards/missions.json: ";
        const MissionRewardGenerator& missions = assets_.missionRewardGenerator;
        Expect(missions.firstRewardPacks.size() == MissionRewardGenerator::kDifficulties, file + "firstPacks",
               "a pack for each difficulty");
    }

    void CheckWheel(const std::string& name, RouletteRewardGenerator& wheel) {
        const std::string place = "content/economy/rewards/" + name + ".json: roulette.";
        const auto checkChances = [&](const std::vector<float>& chances, const std::string& which) {
            Expect(std::ssize(chances) == wheel.rouletteSize, place + which,
                   "a weight for each of the " + std::to_string(wheel.rouletteSize) + " slots");
            Expect(std::ranges::count_if(chances, [](float weight) { return weight > 0; }) >= 2,
                   place + which, "at least two weights above 0, or there is no other slot to come to");
        };
        checkChances(wheel.dropChances, "dropChances");
        checkChances(wheel.dropChancesReroll, "dropChancesReroll");
        checkChances(wheel.dropChancesAfterHero, "dropChancesAfterHero");
        checkChances(wheel.dropChancesAfterHeroReroll, "dropChancesAfterHeroReroll");
        Expect(wheel.prioritization.empty() || wheel.prioritization.back() == RewardType::Hero,
               place + "prioritization", "Hero as the last one, whose slot is the last");
        for (const auto& [packName, pack] : wheel.Packs()) {
            std::ptrdiff_t slots = 0;
            for (const RewardOffer& offer : pack->offers) {
                for (const RewardOffer::Range& range :
                     {offer.moneyRange, offer.tokensRange, offer.shardsRange, offer.gemsRange})
                    slots += range[0] > 0;
                Expect(
                    offer.heroProbabilityWeight == 0 || &offer == &pack->offers.back(),
                    place + packName + ".offers",
                    "heroProbabilityWeight on the last offer only: the ones after the hero's are left out");
            }
            Expect(slots >= wheel.rouletteSize - wheel.shouldAddNoHeroesReward, place + packName + ".offers",
                   "enough rewards for " + std::to_string(wheel.rouletteSize) + " slots");
        }
    }

    EconomyAssets& assets_;
    std::vector<std::string> mistakes_;
};
}  // namespace

std::vector<std::string> FindMistakes(EconomyAssets& assets) { return Rules(assets).FindMistakes(); }

}  // namespace game
