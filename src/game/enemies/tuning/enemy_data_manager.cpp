#include "game/enemies/tuning/enemy_data_manager.h"

#include "engine/core/log.h"
#include "game/enemies/tuning/adaptive_difficulty_calculator.h"

namespace game {

int EnemyDataManager::Difficulty() const { return adaptiveCalculator ? adaptiveCalculator->Difficulty() : 0; }

void EnemyDataManager::Add(std::shared_ptr<DataProvider> record) {
    if (auto numbers = std::dynamic_pointer_cast<MovementModData>(record)) {
        movement.Add(std::move(numbers));
    } else if (auto numbers = std::dynamic_pointer_cast<AttackModData>(record)) {
        attack.Add(std::move(numbers));
    } else if (auto numbers = std::dynamic_pointer_cast<HearAlertModData>(record)) {
        hearing.Add(std::move(numbers));
    } else if (auto numbers = std::dynamic_pointer_cast<BossPhasesModData>(record)) {
        bossPhases.Add(std::move(numbers));
    } else if (auto numbers = std::dynamic_pointer_cast<TargetingData>(record)) {
        targeting.Add(std::move(numbers));
    } else {
        throw OutOfRangeError(TypeName(typeid(*record)), "No collection holds such a record");
    }
}

IDataProvider& EnemyDataManager::GetDataByTypeAndId(const IDataUser& user, const std::string& id) {
    switch (user.DataKind()) {
        case RecordKind::Movement:
            return instance->movement.GetDataByID(id);
        case RecordKind::Attack:
            return instance->attack.GetDataByID(id);
        case RecordKind::HearAlert:
            return instance->hearing.GetDataByID(id);
        case RecordKind::BossPhases:
            return instance->bossPhases.GetDataByID(id);
        case RecordKind::Targeting:
            return instance->targeting.GetDataByID(id);
    }
    throw OutOfRangeError(TypeName(typeid(user)), "user");
}

}  // namespace game
