#pragma once
#include "engine/canvas/rect_transform.h"
#include "game/ui/hud/ui_connector.h"

// The parts from which BuildHud is built.
namespace game {

class FloatingJoystick;
class UIBossHpBar;
class UIBossHpBarTesla;
class UIElevatorOpenedAnnouncer;
class UIGameMenu;
class UIGoalCounter;
class UILevelProgessNode;

// The stick takes all touches that no widget above it takes.
FloatingJoystick& AddJoystick(RectTransform& screen);

// --- at the top of the column
UILevelProgessNode& AddLevelProgressStrip(RectTransform& column);
UIBossHpBar& AddBossBar(RectTransform& column);
UIBossHpBarTesla& AddTeslaBossBar(RectTransform& column);
std::vector<Ref<UIGoalCounter>> AddGoalCounters(RectTransform& column);  // all are inactive at first

// --- announcements, the hero's warmth, and the number of the level
UIGameMenu& AddGameMenu(RectTransform& screen);
UIBossFightLabel& AddBossFightLabel(RectTransform& column);
UIElevatorOpenedAnnouncer& AddElevatorOpenedAnnouncer(RectTransform& column);
void AddCountDown(RectTransform& column);
void AddTemperatureBar(RectTransform& screen);  // inactive at first
void AddIceBaseLevelCounter(RectTransform& column);

// --- following the level
void AddWorldWidgets(RectTransform& screen);

}  // namespace game
