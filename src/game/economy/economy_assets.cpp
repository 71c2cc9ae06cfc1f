#include "game/economy/economy_assets.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/data/record.h"
#include "game/core/save/states_hero.h"
#include "game/economy/economy_rules.h"

namespace game {
namespace {
struct WonHeroes {
    std::vector<HeroType> eventHeroes;
    std::vector<MissionHeroUnlocker::HeroToUnlock> missionHeroes;
    std::map<std::string, std::vector<HeroType>> heroCycles;

    FIELDS(eventHeroes, missionHeroes, heroCycles)
};

template <typename T>
void ReadAsset(const std::string& name, T& asset) {
    ReadOwnRecord(ReadContent("economy/" + name), "content/economy/" + name, asset);
}
}  // namespace

HeroAssets& HeroAssets::Shared() { return EconomyAssets::Shared(); }
EconomyAssets& EconomyAssets::Shared() {
    static EconomyAssets assets;
    return assets;
}

EconomyAssets::EconomyAssets() {
    ReadHeroes();
    UpgradeCostsSO::Data costs;
    ReadAsset("hero_upgrades_cost.json", costs);
    heroesUpgradeCost = upgradeCosts = UpgradeCostsSO(costs);

    ReadAsset("rewards/boss.json", bossRewardGenerator);
    ReadAsset("rewards/mini_boss.json", miniBossRewardGenerator);
    ReadAsset("rewards/event_boss.json", eventBossRewardGenerator);
    ReadAsset("rewards/stealth.json", stealthRewardGenerator);
    ReadAsset("rewards/death.json", deathRewardGenerator);
    ReadAsset("rewards/missions.json", missionRewardGenerator);
    ReadAsset("rewards/ad_chest.json", adChestRewardGenerator);
    ReadAsset("rewards/limited_hero_offer.json", limitedHeroOfferRewardGenerator);
    for (const KnownEvent& event : kKnownEvents)
        ReadAsset(std::string("rewards/") + event.files + "_event.json", eventGenerators_[event.type]);
    for (const auto& [place, generator] : Generators())
        for (const auto& [name, pack] : generator->Packs()) Prepare(*pack, place + name);
    for (const std::string& mistake : FindMistakes(*this)) Log::Error(mistake);
}

void EconomyAssets::Prepare(RewardPack& pack, const std::string& place) {
    try {
        pack.Prepare(heroCycles);
    } catch (const Error& error) {
        throw Error(place + ".bestPrize: " + error.what());
    }
}

void EconomyAssets::ReadHeroes() {
    heroes = DesignedHeroes();
    WonHeroes file;
    ReadAsset("heroes.json", file);
    const auto find = [&](HeroType type, const std::string& place) -> const HeroSO* {
        for (const HeroSO& hero : heroes)
            if (hero.heroType == type) return &hero;
        throw DataError("content/economy/heroes.json", place,
                        "expected a hero who can be played, not " + HeroTypeExtensions::GetId(type));
    };
    for (const HeroSO& hero : heroes) {
        heroPool.heroes.push_back(&hero);
        presentationData.heroPresentations.push_back({hero.heroType});
    }
    for (const HeroType hero : file.eventHeroes) eventHeroes.heroes.push_back(find(hero, "eventHeroes"));
    for (const auto& [name, order] : file.heroCycles) {
        std::vector<const HeroSO*> inOrder;
        for (const HeroType hero : order) inOrder.push_back(find(hero, "heroCycles." + name));
        heroCycles.emplace(name, HeroCyclicCollection(name, std::move(inOrder)));
    }
    heroesToUnlock = std::move(file.missionHeroes);
    for (const MissionHeroUnlocker::HeroToUnlock& hero : heroesToUnlock)
        HeroManagerState::GivenForMissions.push_back(hero.heroType);
}

std::vector<std::pair<std::string, RewardGenerator*>> EconomyAssets::Generators() {
    const std::string folder = "content/economy/rewards/";
    std::vector<std::pair<std::string, RewardGenerator*>> generators{
        {folder + "boss.json: ", &bossRewardGenerator},
        {folder + "mini_boss.json: ", &miniBossRewardGenerator},
        {folder + "event_boss.json: ", &eventBossRewardGenerator},
        {folder + "stealth.json: ", &stealthRewardGenerator},
        {folder + "death.json: ", &deathRewardGenerator},
        {folder + "missions.json: ", &missionRewardGenerator},
        {folder + "ad_chest.json: ", &adChestRewardGenerator},
        {folder + "limited_hero_offer.json: ", &limitedHeroOfferRewardGenerator},
    };
    for (const KnownEvent& event : kKnownEvents) {
        EventGenerators& own = GetEventGenerators(event.type);
        const std::string file = folder + event.files + "_event.json: ";
        generators.emplace_back(file + "chests.", &own.chestRewardGenerator);
        generators.emplace_back(file + "roulette.", &own.rouletteRewardGenerator);
    }
    return generators;
}

IBossRewardGenerator& EconomyAssets::GetBossRewardGenerator(GameModeType activeMode) {
    switch (activeMode) {
        case GameModeType::MiniBoss:
            return miniBossRewardGenerator;
        case GameModeType::EventBoss:
            return eventBossRewardGenerator;
        default:
            return bossRewardGenerator;
    }
}

EconomyAssets::EventGenerators& EconomyAssets::GetEventGenerators(EventType eventType) {
    const auto found = eventGenerators_.find(eventType);
    if (found == eventGenerators_.end()) throw OutOfRangeError("eventType");
    return found->second;
}

}  // namespace game
