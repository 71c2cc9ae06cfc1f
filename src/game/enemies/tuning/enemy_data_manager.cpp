#include "game/enemies/tuning/enemy_data_manager.h"

#include "game/enemies/tuning/adaptive_difficulty_calculator.h"

namespace game {

int EnemyDataManager::Difficulty() const { return adaptiveCalculator ? adaptiveCalculator->Difficulty() : 0; }

IDataProvider& EnemyDataManager::GetDataByTypeAndId(const IDataUser& user, const std::string& id) {
    const std::shared_ptr<DataProvider> made = user.MakeRecord();
    made->id = id;
    // The record's class decides which collection it belongs to. The collection keeps an id's first record.
    const auto find = [&]<typename T>(DataCollection<T>& records) -> IDataProvider* {
        std::shared_ptr<T> record = std::dynamic_pointer_cast<T>(made);
        if (!record) return nullptr;
        if (!records.Find(id)) records.Add(std::move(record));
        return &records.GetDataByID(id);
    };
    EnemyDataManager& all = *instance;
    for (IDataProvider* record :
         {find(all.movement), find(all.attack), find(all.hearing), find(all.bossPhases), find(all.targeting)})
        if (record) return *record;
    throw OutOfRangeError(TypeName(typeid(user)),
                          "MakeRecord must return a MovementModData, AttackModData, HearAlertModData, "
                          "BossPhasesModData or TargetingData");
}

}  // namespace game
