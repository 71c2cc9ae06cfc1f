#pragma once

namespace game {

// Adds the faces of the bosses to the icons: "boss_manager" and the like.
void RegisterBossPortraits();

}  // namespace game
