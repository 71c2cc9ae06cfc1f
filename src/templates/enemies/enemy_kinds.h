#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

struct DataProvider;
struct FigureStyle;
class ThingCatalogue;

// One kind of enemy: what he is made of, and which numbers he needs. Each has a file of its own below this
// folder, and a line in enemy_kinds.cpp.
struct EnemyKind {
    using MakeRecord = std::shared_ptr<DataProvider> (*)();

    Template prefab;                     // its name is what level files call him
    std::string id;                      // of his table of numbers; several kinds may share one
    std::vector<MakeRecord> records;     // one for each of his parts that has numbers
    const FigureStyle* style = nullptr;  // in which his portrait shows him; machines have none
};

template <typename... Records>
std::vector<EnemyKind::MakeRecord> RecordsOf() {
    return {[]() -> std::shared_ptr<DataProvider> { return std::make_shared<Records>(); }...};
}

const std::vector<const EnemyKind*>& EnemyKinds();
const EnemyKind* FindEnemyKind(const std::string& name);  // null when there is none

void AddEnemyThings(ThingCatalogue& catalogue);  // as levels place them

// Everything that enemies need in a level besides themselves.
void AddEnemyServices(SceneObject& managers);
void LowerDifficultyAtFailure(Scene& scene);  // for levels that can be lost

}  // namespace game
