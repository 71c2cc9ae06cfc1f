#include "game/events/tower/tower_mode.h"

#include "engine/store/key_value_store.h"
#include "game/base/routines.h"
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/framework/event_settings.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"

namespace game {
namespace {

constexpr float kIntroDelay = 2;  // seconds at the top of a new tower, added to the camera's usual 0.4

void ShowEventName() {
    UIBossFightLabel* label = UIConnector::GetBossFightLabel();
    if (!label) return;
    label->Init(UIBossFightLabel::BossType::Toxic, GetEventSettings(EventType::Tesla).EventName());
    label->Appear([label = Ref(label)] {
        if (label) label->Fade();
    });
}

void GiveStartGems() {
    std::vector<RewardItem> items;
    if (const int gems = RemoteConfigInitter::TeslaEventConfig->FreeStartGems; gems > 0)
        items.push_back({RewardType::Gems, gems});
    RewardManager::ApplyReward(Reward::Make(true, "start_event_gems", items));
    for (const RewardItem& item : items)  // updates the counters, which read the wallet before this
        CoroutineHost::instance->StartRoutine(RewardManager::ShowRewardItemRoutine(item, kZero, nullptr));
}

}  // namespace

void GameModeEventTower::StartIntro() {
    controller_ = tower::TowerController::instance;
    if (controller_) controller_->EventEnteredLevel.AddOnce<&GameModeEventTower::WinLevel>(this);
    TeslaEventState& event = *TeslaEventState::instance;
    const bool isFirstVisit = !event.IsStartOnboardingShown();
    if (PrefsWrapperBool& shown = TeslaFlowState::instance->TowerIntroShown; controller_ && !shown.Value()) {
        shown.SetValue(true);
        controller_->StartIntro(nullptr, kIntroDelay);
        if (isFirstVisit) ShowEventName();
    }
    if (isFirstVisit) {
        event.SetIsStartOnboardingShown(true);
        GiveStartGems();
        KeyValueStore::Shared().Flush();
    }
    EventIntroEnded();
}

void GameModeEventTower::GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const {
    GameMode::GetMainMenuParameters(hasMenu, parameters);
    parameters.WithMenuButtons &= TeslaEventState::instance->IsStartOnboardingShown();
}

void GameModeEventTower::WinLevel() {
    UITransition* transition = UIConnector::GetTransition();
    if (!transition) return TeslaEventFlow::instance->EnterInLevel();
    transition->EventInEnd.AddOnce<&TeslaEventFlow::EnterInLevel>(TeslaEventFlow::instance.Get());
    transition->In();
}

}  // namespace game
