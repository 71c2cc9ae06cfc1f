#pragma once
#include <functional>

#include "game/base/singletons.h"
#include "game/enemies/tuning/data_collection.h"

namespace game {

class AdaptiveDifficultyCalculator;

// Keeps the numbers of every kind of enemy that has been met.
class EnemyDataManager final : public SingletonMono<EnemyDataManager> {
public:
    Ref<AdaptiveDifficultyCalculator> adaptiveCalculator;  // null: the easiest difficulty
    DataCollection<MovementModData> movement;
    DataCollection<AttackModData> attack;
    DataCollection<HearAlertModData> hearing;
    DataCollection<BossPhasesModData> bossPhases;
    DataCollection<TargetingData> targeting;

    int Difficulty() const;

    // The numbers of a component of the enemy with this id. The first call makes the record.
    static IDataProvider& GetDataByTypeAndId(const IDataUser& user, const std::string& id);
};

}  // namespace game
