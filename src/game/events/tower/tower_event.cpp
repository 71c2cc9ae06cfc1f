#include "game/events/tower/tower_event.h"

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/core/sound/music_player.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/events/battlepass/battle_pass_config.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/tower/event_flow_pack.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_event_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"
#include "game/events/tower/tower_settings.h"
#include "game/events/tower/tower_windows.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

void TakeDeliveredTowers(const std::string& towers) { EventFlowPack::Shared().InitEventTowers(towers); }

bool StartInTower() {
    // The event may have ended while the player was away; then he begins in the core loop.
    if (TeslaEventState::instance->IsEventRunning() && TeslaEventController::instance->IsInEvent()) {
        TeslaEventFlow::GameStart();
        return true;
    }
    return false;
}

}  // namespace

// --- what it is

LiveEvent::Look TowerEvent::GetLook() const {
    return {.icon = "bolt",
            .keyTop = Color::Hex(0xB98CFF),
            .key = Color::Hex(0x5B2BC4),
            .keyLip = Color::Hex(0x351580),
            .rays = Color::Hex(0xC79BFF),
            .skyTop = Color::Hex(0x8A52E0),
            .sky = Color::Hex(0x2A1660)};
}
MusicType TowerEvent::Music() const { return MusicType::EventFactory; }
std::vector<std::type_index> TowerEvent::FirstScreens() const { return {typeid(UITeslaEventLaunchScreen)}; }
std::shared_ptr<const EventConfig> TowerEvent::Config() const {
    return RemoteConfigInitter::TeslaEventConfig;
}
const IEventSettings& TowerEvent::Settings() const { return TeslaEventSettings::Shared(); }
IEventState& TowerEvent::State() const { return *TeslaEventState::instance; }
IEventFlowState& TowerEvent::FlowState() const { return *TeslaFlowState::instance; }
bool TowerEvent::HasCards() const { return RemoteConfigInitter::TeslaEventConfig->CardsEnabled; }

void TowerEvent::AddController(SceneObject& game) const { game.AddComponent<TeslaEventController>(); }
void TowerEvent::AddFlow(SceneObject& flow) const { flow.AddComponent<TeslaEventFlow>(); }
IEventController& TowerEvent::Controller() const { return *TeslaEventController::instance; }

// --- where the player is

int TowerEvent::LevelIndex() const {
    return std::min(TeslaFlowState::instance->CurrentLevelIndex.Value(), TeslaEventFlow::LevelCount() - 1);
}
GameModeType TowerEvent::LevelMode() const {
    return TeslaEventFlow::GetGameModeType(TeslaFlowState::instance->CurrentPackIndex.Value(), LevelIndex());
}
std::string TowerEvent::LevelScene() const {
    return TeslaEventFlow::GetSceneName(TeslaFlowState::instance->CurrentPackIndex.Value(), LevelIndex());
}
std::vector<std::pair<const char*, int>> TowerEvent::OwnNumbers() const {
    return {{"tower", TeslaFlowState::instance->CurrentPackIndex.Value() + 1},
            {"battle_pass_level", BattlePassConfig::Shared().GetCurrentLevel()},
            {"death", TeslaFlowState::instance->PlayerDeathCount.Value()}};
}

// --- what it does

void TowerEvent::SetUp() {
    TeslaEventFlow::SetPack(EventFlowPack::Shared());
    if (RemoteConfigInitter::TeslaEventConfig)
        TakeDeliveredTowers(RemoteConfigInitter::TeslaEventConfig->EventTowersData);
    RemoteConfigInitter::EventTowersDelivered.Remove<&TakeDeliveredTowers>();
    RemoteConfigInitter::EventTowersDelivered.Add<&TakeDeliveredTowers>();
    const LevelManager::SideFlow towers{
        .find = []() -> ILevelPackFlow* { return TeslaEventFlow::instance.Get(); }, .start = &StartInTower};
    LevelManager::SetSideFlow(LevelFlowType::EventTower, towers);
    LevelManager::SetSideFlow(LevelFlowType::EventTesla, towers);
}

void TowerEvent::Open() { UISystem::BuildAndShow<UITeslaEventLaunchScreen>(); }

void TowerEvent::Exit() {
    if (!TeslaEventFlow::instance) return;
    UITransition* transition = UIConnector::GetTransition();
    if (!transition) return TeslaEventFlow::instance->ExitFromTower();
    transition->EventInEnd.AddOnce<&TeslaEventFlow::ExitFromTower>(TeslaEventFlow::instance.Get());
    transition->In();
}

void TowerEvent::Refresh(bool running) {
    if (!UISystem::Has(typeid(UITeslaEventLaunchScreen)) || !UISystem::IsOpened<UITeslaEventLaunchScreen>())
        return;
    if (running) {
        UISystem::Build<UITeslaEventLaunchScreen>();
    } else {
        UISystem::HideWindowAndShowPreviousWindow<UITeslaEventLaunchScreen>();
    }
}

// For an event that ended while the player was on a floor, or before he came back to the hub.
void TowerEvent::HandOver() {
    TeslaFlowState& climb = *TeslaFlowState::instance;
    const int floor = climb.CurrentLevelIndex.Value() - 1;
    if (!TeslaEventFlow::instance || !climb.NeedGiveReward.Value() || floor < 0) return;
    climb.NeedGiveReward.SetValue(false);
    const GameModeType mode = TeslaEventFlow::instance->GetLevelGameMode(floor);
    RewardManager::ApplyReward(RewardGeneratorChooser::GenerateEventLevelCompleteReward(mode));
    RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla,
                                                     tower::UICellOverhead::GetChestIndex(mode));
    BattlePassController::instance->CollectAll();  // the floor's tags may have opened more prizes
}

void TowerEvent::Reset() {
    if (TeslaEventFlow::instance) TeslaEventFlow::instance->Stop();
    // An open hub still shows the last cycle's tower, so it is loaded anew.
    if (tower::TowerController::instance) TeslaEventFlow::GameStart();
}

void TowerEvent::TryAgain() {
    // A floor with a mini boss is won when he falls. If the hero dies on the way out after that, the player
    // need not try again, and keeps his play card.
    if (TeslaFlowState::instance->NeedGiveReward.Value()) return LeaveLevel();
    TeslaEventFlow::instance->EnterInLevel();
}
void TowerEvent::LeaveLevel() { TeslaEventFlow::instance->EnterInTower(); }

}  // namespace game
