#pragma once
#include <vector>

#include "templates/enemies/enemy_kind.h"

namespace game {

class ThingCatalogue;

const std::vector<const EnemyKind*>& EnemyKinds();
const EnemyKind* FindEnemyKind(const std::string& name);  // null when there is none

void AddEnemyThings(ThingCatalogue& catalogue);  // adds the enemies that levels can place

// Adds what sets the enemies' strength, starts a boss's fight and cuts enemies apart.
void AddEnemyServices(SceneObject& managers);
// Makes the level easier after a failure; for levels that can be lost.
void LowerDifficultyAtFailure(Scene& scene);

}  // namespace game
