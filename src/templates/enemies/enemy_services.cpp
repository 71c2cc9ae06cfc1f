#include <algorithm>

#include "engine/scene/scene.h"
#include "game/core/save/states_flow.h"
#include "game/core/types/mission_difficulty.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/tuning/adaptive_data_repository.h"
#include "game/enemies/tuning/adaptive_difficulty_calculator.h"
#include "game/enemies/tuning/enemy_data_manager.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/level_manager.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/enemies/parts/pieces.h"

namespace game {
namespace {

int HighestHeroLevel() {
    constexpr int kNotCounted = 3;  // levels of the hero whom every player has from the start
    int highest = 0;
    if (!HeroManager::instance) return highest;
    for (const HeroSO* hero : HeroManager::instance->GetPlayableHeroes()) {
        const int level = HeroManager::instance->GetLevel(hero->heroType);
        highest = std::max(highest, hero->IsIncludedInDifficultyCalc() ? level : level - kNotCounted);
    }
    return highest;
}

// A mission has a fixed difficulty, whatever the player has reached.
int DifficultyOfMission() {
    const MissionsManagerState& missions = *MissionsManagerState::instance;
    const int place =
        std::clamp(missions.CurrentMissionIndex.Value(), 0, MissionsManagerState::kMissions - 1);
    switch (static_cast<MissionDifficulty>(missions.MissionDifficulty[static_cast<size_t>(place)].Value())) {
        case MissionDifficulty::Medium:
            return 7;
        case MissionDifficulty::Hard:
            return 10;
        default:
            return 4;
    }
}

void SetUpDifficulty(AdaptiveDifficultyCalculator& difficulty) {
    difficulty.inMissions = [] { return CurrentFlow() == LevelFlowType::Missions; };
    difficulty.missionDifficulty = &DifficultyOfMission;
    difficulty.levelNumber = [] {
        return LevelManager::instance ? LevelManager::instance->GetLevelLinearIndex() : 0;
    };
    difficulty.countsToAverage = [] {
        const LevelManager* levels = LevelManager::instance.Get();
        return levels && !levels->IsShop() && levels->GetLevelGameMode() != GameModeType::GemRush;
    };
    difficulty.highestHeroLevel = &HighestHeroLevel;
}

}  // namespace

void AddEnemyServices(SceneObject& managers) {
    AdaptiveDifficultyCalculator& difficulty =
        managers.AddComponent<AdaptiveDifficultyCalculator>(&SetUpDifficulty);
    managers.AddComponent<AdaptiveDataRepository>();
    managers.AddComponent<EnemyDataManager>(
        [&](EnemyDataManager& data) { data.adaptiveCalculator = &difficulty; });
    managers.AddComponent<BossFightController>();
    managers.AddComponent<SlicedEnemiesController>([](SlicedEnemiesController& slicing) {
        slicing.buildPieces = &BuildPieces;
        slicing.isRotten = [](const EnemyFSM& enemy) {
            return dynamic_cast<const ZombieFSM*>(&enemy) != nullptr;
        };
        slicing.isFirstLevel = [] {
            return CoreLoopFlow::instance && CoreLoopFlow::instance->LevelIndex() < 1;
        };
    });
}

void LowerDifficultyAtFailure(Scene& scene) {
    for (LevelFlowController* flow : scene.FindAll<LevelFlowController>())
        for (AdaptiveDifficultyCalculator* difficulty : scene.FindAll<AdaptiveDifficultyCalculator>())
            flow->EventLevelFailed.Add(difficulty, [difficulty](bool) { difficulty->OnLevelFailed(); });
}

}  // namespace game
