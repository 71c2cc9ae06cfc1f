#include "game/enemies/tuning/data_aggregator.h"

#include "engine/scene/scene_object.h"
#include "game/enemies/tuning/adaptive_data_repository.h"
#include "game/enemies/tuning/enemy_data_manager.h"
#include "game/enemies/tuning/google_doc_parser.h"

namespace game {

void DataAggregator::OnStarted() { SetupAllDataUsers(); }

void DataAggregator::SetupAllDataUsers() {
    // All records are looked up first, so that an error leaves the enemy as he is.
    std::vector<std::pair<IDataUser*, IDataProvider*>> users;
    for (IDataUser* user : Object().GetComponents<IDataUser>())
        users.emplace_back(user, &EnemyDataManager::GetDataByTypeAndId(*user, id));

    GoogleDocParser& parser = AdaptiveDataRepository::instance->GetOrCreateGoogleDocParser();
    parser.ParseTables({id});
    const int difficulty = EnemyDataManager::instance->Difficulty();
    for (const auto& [user, record] : users) {
        record->InitFromGoogleDocData(parser, difficulty);
        user->Setup(*record);
    }
}

}  // namespace game
