#pragma once

namespace engine {
struct Template;
}

namespace game {

struct SharedScreens;

void AddBattlePass(SharedScreens& screens);
// For the row of the menu in the tower's hub.
const engine::Template& BattlePassButton();

}  // namespace game
