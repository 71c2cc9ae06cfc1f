#pragma once

namespace game {

void RegisterEnemyPortraits();  // adds the enemies' faces to the icons, under the enemies' ids

}  // namespace game
