#include "framework/economy/economy_assets.h"

#include "engine/core/log.h"
#include "engine/data/record.h"

namespace game {
namespace {
struct HeroesFile {
    std::deque<HeroSO> heroes;
    std::vector<HeroType> eventHeroes;
    std::vector<MissionHeroUnlocker::HeroToUnlock> missionHeroes;
    std::map<std::string, std::vector<HeroType>> heroCycles;

    template <typename Visit>
    void Fields(Visit&& field) {
        field("heroes", heroes);
        field("eventHeroes", eventHeroes);
        field("missionHeroes", missionHeroes);
        field("heroCycles", heroCycles);
    }
};

// Names that no setting has are most likely misspelt.
void ReportUnknownNames(const nlohmann::json& written, const nlohmann::ordered_json& known,
                        const std::string& file, const std::string& place) {
    if (written.is_object()) {
        for (const auto& [name, value] : written.items()) {
            const std::string there = place + (place.empty() ? "" : ".") + name;
            if (known.contains(name)) {
                ReportUnknownNames(value, known[name], file, there);
            } else {
                Log::Error(file + ": " + there + ": expected the name of a setting");
            }
        }
    } else if (written.is_array()) {
        for (size_t i = 0; i < std::min(written.size(), known.size()); ++i)
            ReportUnknownNames(written[i], known[i], file, place + "[" + std::to_string(i) + "]");
    }
}

template <typename T>
void ReadAsset(const std::string& name, T& asset) {
    const std::string file = "content/economy/" + name;
    const nlohmann::json json = ParseJson(ReadContent("economy/" + name), file);
    ReadJson(JsonNode{json, file}, asset);
    ReportUnknownNames(json, WriteJson(asset), file, "");
}
}  // namespace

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
    ReadAsset("rewards/tower_event.json", towerEvent);
    ReadAsset("rewards/ice_base_event.json", iceBaseEvent);
    for (const auto& [file, generator] : Generators())
        for (RewardPack* pack : generator->Packs()) pack->Prepare(heroCycles);
}

void EconomyAssets::ReadHeroes() {
    HeroesFile file;
    ReadAsset("heroes.json", file);
    heroes = std::move(file.heroes);
    const auto find = [&](HeroType type, const std::string& place) -> const HeroSO* {
        for (const HeroSO& hero : heroes)
            if (hero.heroType == type) return &hero;
        throw DataError("content/economy/heroes.json", place,
                        "expected a hero of the list, not " + HeroTypeExtensions::GetId(type));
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
}

std::vector<std::pair<std::string, RewardGenerator*>> EconomyAssets::Generators() {
    return {
        {"boss", &bossRewardGenerator},
        {"mini_boss", &miniBossRewardGenerator},
        {"event_boss", &eventBossRewardGenerator},
        {"stealth", &stealthRewardGenerator},
        {"death", &deathRewardGenerator},
        {"missions", &missionRewardGenerator},
        {"ad_chest", &adChestRewardGenerator},
        {"limited_hero_offer", &limitedHeroOfferRewardGenerator},
        {"tower_event chests", &towerEvent.chestRewardGenerator},
        {"tower_event roulette", &towerEvent.rouletteRewardGenerator},
        {"ice_base_event chests", &iceBaseEvent.chestRewardGenerator},
        {"ice_base_event roulette", &iceBaseEvent.rouletteRewardGenerator},
    };
}

EconomyAssets::EventGenerators& EconomyAssets::GetEventGenerators(EventType eventType) {
    switch (eventType) {
        case EventType::Tesla:
            return towerEvent;
        case EventType::IceBase:
            return iceBaseEvent;
        default:
            throw OutOfRangeError("eventType");
    }
}

}  // namespace game
