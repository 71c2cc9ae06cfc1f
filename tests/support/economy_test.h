#pragma once
#include <map>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/core/types/hero_type.h"
#include "game/economy/economy_assets.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/heroes/hero_reward_giver.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/level_progress.h"
#include "game/economy/rewards/reward_manager.h"
#include "support/saved_game.h"

// A new player with an empty wallet, and with the managers that book what he is given. Stubs take the place
// of the level flow and the live events; a test sets their answers.
class EconomyTest : public SavedGameTest {
protected:
    struct Progress : game::LevelProgress {
        int pack = 0, level = 0;
        std::vector<game::GameModeType> modes;
        game::GameModeType activeMode = game::GameModeType::Default;
        std::map<game::RewardType, int> collected;

        int CurrentPackIndex() const override { return pack; }
        int CurrentLevelIndex() const override { return level; }
        int GetLevelsCount() const override { return static_cast<int>(modes.size()); }
        game::GameModeType GetLevelGameMode(int index) const override {
            return modes.at(static_cast<size_t>(index));
        }
        game::GameModeType GetActiveModeType() const override { return activeMode; }
        int GetCollected(game::RewardType type) const override {
            return collected.contains(type) ? collected.at(type) : 0;
        }
        int GetContractReward(int contractNumber) const override { return 100 + contractNumber; }
    };
    struct Events : game::EventHeroes {
        int nextLevelShards = 20;

        game::HeroType GetHeroType(game::EventType event) const override {
            return event == game::EventType::Tesla ? game::HeroType::outfit_blackgoo
                                                   : game::HeroType::outfit_yellowpip;
        }
        int GetNextLevelShards(game::EventType) const override { return nextLevelShards; }
        game::RewardPtr TransferGemsIfNeeded(game::EventType, game::RewardPtr reward, bool) const override {
            return reward;
        }
        int GetTowerTags(bool ofBoss) const override { return ofBoss ? 30 : 10; }
    };

    EconomyTest() {
        game::LevelProgress::current = &progress;
        game::EventHeroes::current = &events;
        engine::SceneObject& managers = Create("managers");
        wallet = &managers.AddComponent<game::CurrencyManager>();
        roster = &managers.AddComponent<game::HeroManager>();
        managers.AddComponent<game::HeroRewardGiver>();
    }
    ~EconomyTest() override {
        game::LevelProgress::current = nullptr;
        game::EventHeroes::current = nullptr;
    }

    void Give(game::RewardType type, int amount, game::HeroType hero = game::kNoHero) {
        game::RewardManager::ApplyReward(game::Reward::Make(true, "test", {{type, amount, hero}}));
    }

    Progress progress;
    Events events;
    game::EconomyAssets& assets = game::EconomyAssets::Shared();
    game::CurrencyManager* wallet;
    game::HeroManager* roster;
};
