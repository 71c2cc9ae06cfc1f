#include "game/modes/sniper/sniper_gameplay.h"

#include "engine/render/camera.h"
#include "game/base/hierarchy_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level_content/devices/character_enter_zone.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/widgets/world/marker_factory.h"

namespace game {

void SniperGameplay::OnCreated() {
    characterZone->EventEntered.Add<&SniperGameplay::OnZoneEntered>(this);
    SniperShooter::EventAllTargetsKilled.Add<&SniperGameplay::OnAllTargetsKilled>(this);
}

void SniperGameplay::OnStarted() {
    if (targetsToKill.empty())
        for (SniperModeEnemyFSM* target : Find<SniperModeEnemyFSM>()) targetsToKill.push_back(target);
    LevelFlowController::instance->EventRevived.Add<&SniperGameplay::OnRevived>(this);
    LevelFlowController::EventGameplayStarted.Add<&SniperGameplay::MarkRifle>(this);
    // A revival for gems or an advert raises only this event.
    PlayerStatsHandler::instance->EventRevive.Add<&SniperGameplay::OnRevived>(this);
}

void SniperGameplay::MarkRifle() {
    if (!marker_ && UIMarkerFactory::instance)
        marker_ = &UIMarkerFactory::Create<UIMarker>(Object(), UIMarkerIcon::Rifle);
}

// --- the fight

void SniperGameplay::OnZoneEntered() {
    fighting_ = true;
    if (marker_) marker_->HideAndDestroy();
    marker_ = nullptr;
    Gameplay::atGuns = true;
    // The last target may have died together with the hero, who was then revived.
    if (!SniperShooter::AnyAlive(targetsToKill)) return SniperShooter::EventAllTargetsKilled();
    BeginFight();
}

void SniperGameplay::BeginFight() {
    const CameraData aiming(*aimingTransform, CameraController2::instance->cameraObj->fieldOfView, false);
    SniperCamera::instance->Init(aiming, maxHorizontalAngleSpan, maxVerticalAngleSpan, aimingFov);
    SniperAnimation::instance->Build(animationData);
    SniperShooter::instance->Build(targetsToKill);
    SniperAnimation::instance->OnZoneEnter([this] { OnArmed(); });
    CalmTargets();
}

void SniperGameplay::OnArmed() {
    // The last targets may have burned while the hero took out the rifle.
    if (!SniperShooter::AnyAlive(targetsToKill)) return SniperShooter::EventAllTargetsKilled();
    UISniperMode::instance->Build(targetsToKill);
    UISniperMode::instance->Appear();
    SniperControls::instance->SetEnabled(true);
}

void SniperGameplay::CalmTargets() {
    if (AlertEnabler::instance) AlertEnabler::instance->DisableAlert();
    for (const Ref<EnemyFSM>& target : targetsToKill)
        if (auto* sniper = dynamic_cast<SniperModeEnemyFSM*>(target.Get()); sniper && !sniper->Died())
            sniper->MakeCalm();
}

// --- its end

bool SniperGameplay::EndFight() {
    if (!std::exchange(fighting_, false)) return false;
    Gameplay::atGuns = false;
    SniperCamera::instance->DeInit();
    SniperControls::instance->SetEnabled(false);
    characterZone->ExitZone();
    SniperAnimation::instance->OnZoneExit();
    return true;
}

void SniperGameplay::OnAllTargetsKilled() {
    if (!EndFight()) return;
    characterZone->IsEnabled = false;
    characterZone->Disable();
}

// A revived hero has to walk to the rifle again.
void SniperGameplay::OnRevived() {
    if (!EndFight()) return;
    characterZone->ActivateZone();
    CalmTargets();
    MarkRifle();
}

}  // namespace game
