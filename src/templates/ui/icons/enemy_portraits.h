#pragma once

namespace game {

void RegisterEnemyPortraits();  // as icons, by their ids

}  // namespace game
