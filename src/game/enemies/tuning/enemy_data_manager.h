#pragma once
#include <functional>

#include "game/base/singletons.h"
#include "game/enemies/tuning/data_collection.h"

namespace game {

class AdaptiveDifficultyCalculator;

// Knows the numbers of every kind of enemy.
class EnemyDataManager final : public SingletonMono<EnemyDataManager> {
public:
    Ref<AdaptiveDifficultyCalculator> adaptiveCalculator;  // without one, the easiest
    DataCollection<MovementModData> movement;
    DataCollection<AttackModData> attack;
    DataCollection<HearAlertModData> hearing;
    DataCollection<BossPhasesModData> bossPhases;
    DataCollection<TargetingData> targeting;

    int Difficulty() const;

    // The one collection that the record belongs to takes it.
    void Add(std::shared_ptr<DataProvider> record);

    // An enemy without a record for one of his components is an error that names both.
    static IDataProvider& GetDataByTypeAndId(const IDataUser& user, const std::string& id);
};

}  // namespace game
