#include "game/events/icebase/icebase_event.h"

#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_events.h"
#include "game/core/sound/music_player.h"
#include "game/events/icebase/icebase_event_controller.h"
#include "game/events/icebase/icebase_flow.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/icebase/icebase_screen_controller.h"
#include "game/events/icebase/icebase_settings.h"
#include "game/events/icebase/level_rewards.h"
#include "game/road/progression/level_manager.h"

namespace game {

// --- what it is

LiveEvent::Look IceBaseEvent::GetLook() const {
    return {.icon = "snowflake",
            .keyTop = Color::Hex(0x8FE9FF),
            .key = Color::Hex(0x2A86DB),
            .keyLip = Color::Hex(0x12508E),
            .rays = Color::Hex(0x7FD0FF),
            .skyTop = Color::Hex(0x5CB8F0),
            .sky = Color::Hex(0x163C78)};
}
MusicType IceBaseEvent::Music() const { return MusicType::IceBaseDefault; }
std::vector<std::type_index> IceBaseEvent::FirstScreens() const {
    return {typeid(UIIceBaseScreen), typeid(UIIceBaseOnboardingPopup)};
}
std::shared_ptr<const EventConfig> IceBaseEvent::Config() const {
    return RemoteConfigInitter::IceBaseEventConfig;
}
const IEventSettings& IceBaseEvent::Settings() const { return IceBaseEventSettings::Shared(); }
IEventState& IceBaseEvent::State() const { return *IceBaseEventState::instance; }
IEventFlowState& IceBaseEvent::FlowState() const { return *IceBaseFlowState::instance; }

void IceBaseEvent::SetUp() {
    LevelManager::SetSideFlow(LevelFlowType::EventIceBase,
                              {.find = []() -> ILevelPackFlow* { return IceBaseEventFlow::instance.Get(); }});
}
void IceBaseEvent::AddController(SceneObject& game) const { game.AddComponent<IceBaseEventController>(); }
void IceBaseEvent::AddFlow(SceneObject& flow) const { flow.AddComponent<IceBaseEventFlow>(); }
IEventController& IceBaseEvent::Controller() const { return *IceBaseEventController::instance; }

// --- where the player is

int IceBaseEvent::LevelIndex() const {
    return std::min(IceBaseFlowState::instance->PassedLevelCount.Value(),
                    IceBaseEventFlow::instance->GetCurrentEventLevelCount() - 1);
}
GameModeType IceBaseEvent::LevelMode() const {
    return IceBaseEventFlow::GetGameModeType(IceBaseEventFlow::GetCurrentPackIndex(), LevelIndex());
}
std::string IceBaseEvent::LevelScene() const {
    return IceBaseEventFlow::GetSceneName(IceBaseEventFlow::GetCurrentPackIndex(), LevelIndex());
}

// --- what it does

void IceBaseEvent::Open() { IceBaseScreenController::instance->PresentScreenWithAnimatedFadeIn(); }
void IceBaseEvent::Refresh(bool) {
    if (IceBaseScreenController::instance) IceBaseScreenController::instance->Refresh();
}

void IceBaseEvent::HandOver() {
    if (IceBaseEventFlow::instance)
        IceBaseRewardClaimPresenter(*IceBaseEventFlow::instance, *IceBaseFlowState::instance).ClaimUnseen();
}

void IceBaseEvent::Reset() {
    if (IceBaseEventFlow::instance) IceBaseEventFlow::instance->Stop();
}
void IceBaseEvent::TryAgain() { IceBaseEventFlow::instance->EnterCurrentLevel(); }
void IceBaseEvent::LeaveLevel() { IceBaseEventFlow::instance->ExitIceBaseLevel(); }

}  // namespace game
