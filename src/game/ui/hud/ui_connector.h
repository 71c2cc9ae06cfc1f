#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace game {

class UIBossFightLabel;
class UIBossHpBar;
class UIBossHpBarTesla;
class UIElevatorOpenedAnnouncer;
class UIGameMenu;
class UIGoalCounter;
class UITransition;

// Gives the rest of the game the parts of the HUD. Each getter returns null when the scene lacks the part.
class UIConnector final : public SingletonMono<UIConnector> {
public:
    Ref<UIGameMenu> uiGameMenu;
    Ref<UITransition> uiTransition;
    Ref<UIBossFightLabel> bossFightLabel;
    Ref<UIElevatorOpenedAnnouncer> elevatorOpenedAnnouncer;
    // For the modes that use them; GameModeController::GetUiHpBar returns the one in use.
    Ref<UIBossHpBar> uiBossHPBar;
    Ref<UIBossHpBarTesla> uiBossHPBarTesla;
    std::vector<Ref<UIGoalCounter>> goalCounters;  // one for each mode that counts

    static UIGameMenu* GetGameMenu();
    static UITransition* GetTransition();
    static UIBossFightLabel* GetBossFightLabel();
    static UIElevatorOpenedAnnouncer* GetElevatorOpenedAnnouncer();
};

}  // namespace game
