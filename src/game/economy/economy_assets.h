#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/core/types/game_mode_type.h"
#include "game/economy/heroes/hero_assets.h"
#include "game/economy/prizes/mission_reward_generator.h"
#include "game/economy/prizes/place_generators.h"
#include "game/economy/prizes/roulette_reward_generator.h"

namespace game {

// The settings of heroes and rewards, mostly from content/economy. They are read once and then kept.
class EconomyAssets : public HeroAssets {
public:
    static EconomyAssets& Shared();
    EconomyAssets();
    EconomyAssets(const EconomyAssets&) = delete;

    BossRewardGenerator bossRewardGenerator;
    SimpleBossRewardGenerator miniBossRewardGenerator;
    SimpleBossRewardGenerator eventBossRewardGenerator;
    StealthRewardGenerator stealthRewardGenerator;
    DeathRewardGenerator deathRewardGenerator;
    MissionRewardGenerator missionRewardGenerator;
    AdChestRewardGenerator adChestRewardGenerator;
    LimitedHeroOfferRewardGenerator limitedHeroOfferRewardGenerator;
    // The bosses of some modes have chests of their own.
    IBossRewardGenerator& GetBossRewardGenerator(GameModeType activeMode);
    struct EventGenerators {
        EventChestRewardGenerator chestRewardGenerator;
        RouletteRewardGenerator rouletteRewardGenerator;

        template <typename Visit>
        void Fields(Visit&& field) {
            field("chests", chestRewardGenerator);
            field("roulette", rouletteRewardGenerator);
        }
    };
    EventGenerators& GetEventGenerators(EventType eventType);
    // All generators of this class, each with its place in the settings files, for error messages.
    std::vector<std::pair<std::string, RewardGenerator*>> Generators();

private:
    void ReadHeroes();
    void Prepare(RewardPack& pack, const std::string& place);

    std::map<EventType, EventGenerators> eventGenerators_;
};

}  // namespace game
