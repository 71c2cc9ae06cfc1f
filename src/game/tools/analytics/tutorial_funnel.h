#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class EnemyFSM;
class PlayerItem;
enum class PurchaseModel;

// Reports how far new players get: a step for each thing that they do in the levels of the first contracts.
// The analytics then show where players stop.
class TutorialStepsSender final : public Component {
public:
    static constexpr const char* TUTOR_TUTORNAME = "tutorial";
    static constexpr const char* CONTRACT_TUTORNAME = "contract_";
    static constexpr const char* LEVEL_PREFIX = "lvl_";
    static constexpr const char* GAME_LOADED = "game_loaded";
    static constexpr const char* MENU_CLOSED = "tapped_to_start";
    static constexpr const char* JOYSTICK_APPEARED = "player_moved";
    static constexpr const char* SHOPITEM_PICKED = "shopitem_picked";
    static constexpr const char* SHOP_CLOSED = "shop_closed";
    static constexpr const char* BOSS_CONTINUE = "boss_continue_press";
    static constexpr const char* CONTRACT_NEXT = "contract_next_press";
    static constexpr const char* TUTOR_NEXT = "tutor_next_press";
    static constexpr const char* RATEUS_ENDED = "rateus_ended";
    static constexpr const char* ELEVATOR_ENTER = "elevator_risen";
    static constexpr const char* ENEMY_KILL_PREFIX = "enemy_";
    static constexpr const char* ENEMY_KILL_POSTFIX = "_killed";
    static constexpr const char* BOSS_KILL = "boss_killed";

    int maxTutorStepsPack = 0;  // the last contract whose steps are reported

    static void SendStep(const std::string& stepName);
    void OnBossContinuePressed() { SendStep(BOSS_CONTINUE); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void ReportFirstLoad();
    void ListenToScreens();
    void SortEnemies();

    void OnLevelStarted() { levelStarted_ = true; }
    void OnJoystickAppeared() { playerStarted_ = true; }
    void OnMenuHiding() { SendStep(MENU_CLOSED); }
    void OnTutorialScreenClosed() { SendStep(TUTOR_NEXT); }
    void OnRateUsClosed() { SendStep(RATEUS_ENDED); }
    void OnContractsClosed() { SendStep(CONTRACT_NEXT); }
    void OnExitEntered() { SendStep(ELEVATOR_ENTER); }
    void OnEnemyKilled(EnemyFSM& enemy);
    void OnShopItemTaken(const PlayerItem&, PurchaseModel);
    void OnShopClosed();

    // Sorted along the level, beginning at the end where the entrance is. The pointers are only compared,
    // since an enemy may be destroyed.
    std::vector<const EnemyFSM*> enemiesSorted_;
    bool levelStarted_ = false, playerStarted_ = false;
    bool joystickAppearSent_ = false, shopItemPickedSent_ = false;
};

}  // namespace game
