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
    const auto find = [&](const auto& records) -> IDataProvider& {
        if (!records.Find(id)) {
            std::shared_ptr<DataProvider> record = user.MakeRecord();
            record->id = id;
            instance->Add(std::move(record));
        }
        return records.GetDataByID(id);
    };
    switch (user.DataKind()) {
        case RecordKind::Movement:
            return find(instance->movement);
        case RecordKind::Attack:
            return find(instance->attack);
        case RecordKind::HearAlert:
            return find(instance->hearing);
        case RecordKind::BossPhases:
            return find(instance->bossPhases);
        case RecordKind::Targeting:
            return find(instance->targeting);
    }
    throw OutOfRangeError(TypeName(typeid(user)), "user");
}

}  // namespace game
