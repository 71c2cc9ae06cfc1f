#pragma once

namespace engine {
struct Template;
}

namespace game {

struct SharedScreens;

void AddBattlePass(SharedScreens& screens);
// The battle pass's button in the menu of the tower's hub.
const engine::Template& BattlePassButton();

}  // namespace game
