#pragma once
#include <vector>

#include "templates/enemies/enemy_kind.h"

namespace game {

class ThingCatalogue;

const std::vector<const EnemyKind*>& EnemyKinds();
const EnemyKind* FindEnemyKind(const std::string& name);  // null when there is none

void AddEnemyThings(ThingCatalogue& catalogue);  // as levels place them

// Everything that enemies need in a level besides themselves.
void AddEnemyServices(SceneObject& managers);
void LowerDifficultyAtFailure(Scene& scene);  // for levels that can be lost

}  // namespace game
