#include "game/tools/analytics/tutorial_funnel.h"

#include <algorithm>

#include "game/base/log.h"
#include "game/character/joystick.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_flow.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level_shop/proposal_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/menu/main_menu.h"
#include "game/road/progression/level_manager.h"
#include "game/screens/results/contracts_screen.h"
#include "game/screens/results/rate_us_screen.h"
#include "game/screens/results/tutorial_final_screen.h"
#include "game/screens/rewards/level_reward_screens.h"
#include "game/ui/window/ui_system.h"

namespace game {

void TutorialStepsSender::SendStep(const std::string& stepName) {
    const LevelManager& levels = *LevelManager::instance;
    const int pack = levels.CurrentPackIndex();
    ZubWrapper::TrackTutorialStep(
        pack == 0 ? TUTOR_TUTORNAME : CONTRACT_TUTORNAME + std::to_string(pack),
        LEVEL_PREFIX + std::to_string(levels.CurrentLevelIndex() + 1) + "_" + stepName);
}

void TutorialStepsSender::OnCreated() {
    LevelFlowController::instance->EventLevelStarted.Add<&TutorialStepsSender::OnLevelStarted>(this);
}
void TutorialStepsSender::OnEnabled() {
    Listen<&TutorialStepsSender::OnShopItemTaken>(ProposalManager::ItemTaken);
    Listen<&TutorialStepsSender::OnShopClosed>(ProposalController::Closed);
}

void TutorialStepsSender::OnStarted() {
    if (CurrentFlow() != LevelFlowType::Core) return;
    if (LevelManager::instance->CurrentPackIndex() > maxTutorStepsPack) return Object().SetActive(false);
    ReportFirstLoad();
    ListenToScreens();
    SortEnemies();
    EnemyCollection::instance->EventEnemyKill.Add<&TutorialStepsSender::OnEnemyKilled>(this);
}

void TutorialStepsSender::ReportFirstLoad() {
    const LevelManager& levels = *LevelManager::instance;
    if (levels.CurrentPackIndex() != 0 || levels.CurrentLevelIndex() != 0) return;
    PrefsWrapperBool& isFirst = TutorialState::instance->FirstLoad;
    if (!isFirst.Value()) return;
    isFirst.SetValue(false);
    SendStep(GAME_LOADED);
}

void TutorialStepsSender::ListenToScreens() {
    UISystem::AddHidingListener<&TutorialStepsSender::OnMenuHiding, UIMainMenu>(this);
    UITutorialFinalScreen::instance->EventClose.Add<&TutorialStepsSender::OnTutorialScreenClosed>(this);
    UIRateUsScreen::instance->EventClose.Add<&TutorialStepsSender::OnRateUsClosed>(this);
    UIBossContractsScreen::instance->EventClose.Add<&TutorialStepsSender::OnContractsClosed>(this);
    UISystem::Get<UIBossRewardScreen>().EventClosed.Add<&TutorialStepsSender::OnBossContinuePressed>(this);
    Joystick::instance->EventAppear.Add<&TutorialStepsSender::OnJoystickAppeared>(this);
    LevelEndNode::EventPlayerEnterStarted.Add<&TutorialStepsSender::OnExitEntered>(this);
}

void TutorialStepsSender::SortEnemies() {
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (enemy && !dynamic_cast<BossBaseFSM*>(enemy.Get())) enemiesSorted_.push_back(enemy.Get());
    std::ranges::stable_sort(enemiesSorted_, {}, [](const EnemyFSM* enemy) { return enemy->Position().z; });
}

void TutorialStepsSender::OnFrame() {
    if (!levelStarted_ || !playerStarted_ || std::exchange(joystickAppearSent_, true)) return;
    SendStep(JOYSTICK_APPEARED);
}

void TutorialStepsSender::OnEnemyKilled(EnemyFSM& enemy) {
    if (dynamic_cast<BossBaseFSM*>(&enemy)) return SendStep(BOSS_KILL);
    const auto found = std::ranges::find(enemiesSorted_, &enemy);
    if (found == enemiesSorted_.end()) return DLog::Log("No enemy for tutor steps sender");
    SendStep(ENEMY_KILL_PREFIX + std::to_string(found - enemiesSorted_.begin() + 1) + ENEMY_KILL_POSTFIX);
}

void TutorialStepsSender::OnShopItemTaken(const PlayerItem&, PurchaseModel) {
    if (!std::exchange(shopItemPickedSent_, true)) SendStep(SHOPITEM_PICKED);
}
void TutorialStepsSender::OnShopClosed() {
    if (LevelManager::instance->CurrentLevelIndex() != 0) SendStep(SHOP_CLOSED);
}

}  // namespace game
