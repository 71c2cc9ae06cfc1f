#pragma once
#include "game/base/game.h"
#include "templates/widgets/look.h"

namespace engine {
struct Template;
}

namespace game {

class UIBattlePassBar;
class UIBattlePassCell;
struct SharedScreens;

// --- the colours of the pass
inline constexpr KeyLook kPassKey{Color::Hex(0xFF9BE8), Color::Hex(0xC03CE0), Color::Hex(0x6A1796)};
inline constexpr Color kPassGround = Color::Hex(0x8A52E0), kPassTrack = Color::Hex(0x2A1660);

enum class PassCellKind { Free, Premium, Hero };
const Template& BattlePassCell(PassCellKind kind);
// The cell for the prize after the last level, with its description.
UIBattlePassCell& AddLastBattlePassCell(SceneObject& parent);
const Template& BattlePassLevel();

// A star with the level, and a bar that grows out of it.
UIBattlePassBar& AddBattlePassBar(RectTransform& place, float textSize);

void AddBattlePassScreen(SharedScreens& screens);
void AddLevelConfirmPopup(SharedScreens& screens);

}  // namespace game
