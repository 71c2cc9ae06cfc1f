#include "game/enemies/turret/turret.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/targeting.h"
#include "game/enemies/turret/turret_modules.h"

namespace game {
namespace {
constexpr float kHostageDelay = 5;       // factor on delayBeforeShoot when the target is a hostage
constexpr float kRestsAfterTurn = 0.4f;  // seconds
}  // namespace

void TurrelFSM::OnCreated() {
    targeting_ = GetComponent<Targeting>();
    patrol_ = GetComponent<TurrelPatrolModule>();
    aim_ = GetComponent<TurrelAimModule>();
    shooting_ = GetComponent<TurrelShootingModule>();
}

void TurrelFSM::OnStarted() {
    DataAggregator::OnStarted();
    patrol_->Setup(*turrelObject);
    aim_->Setup(*turrelObject);
    Activate(*patrol_, true);
    startRotation_ = turrelObject->Rotation();
    if (targeting_->Initialized) visionCircleRadius = targeting_->GetDistance();
    if (visionCircle) visionCircle->Init(visionCircleRadius, 360);
    ColorCircle(calmColor);
}

void TurrelFSM::Activate(ITurrelModule& module, bool active) {
    std::erase(activeModules_, &module);
    if (active) activeModules_.push_back(&module);
}

void TurrelFSM::OnFrame() {
    if (!Gameplay::going || !IsWorking()) return;
    for (ITurrelModule* module : std::vector(activeModules_)) module->OnUpdate(Time::Delta());
    const bool sees = targeting_->HasTarget();
    if (sees && !isTargeting_) return BeginTargeting();
    if (sees) return;
    if (isTargeting_) StopTargeting();
    const bool patrols = std::ranges::find(activeModules_, patrol_.Get()) != activeModules_.end();
    if (!turnsBack_.Running() && !patrols) Activate(*patrol_, true);
}

// --- a target in the circle

void TurrelFSM::BeginTargeting() {
    isTargeting_ = true;
    if (turnsBack_.Running())
        turnsBack_.Stop();
    else
        startRotation_ = turrelObject->Rotation();
    const bool hostage = targeting_->GetTarget()->Role() == UnitRole::Hostage;
    waitsToShoot_ = StartRoutine(ShootLater(delayBeforeShoot * (hostage ? kHostageDelay : 1)));
    Activate(*aim_, true);
    Activate(*patrol_, false);
    ColorCircle(agroColor);
}

Routine TurrelFSM::ShootLater(float delay) {
    co_await Seconds(delay);
    Activate(*shooting_, true);
}

void TurrelFSM::StopTargeting() {
    isTargeting_ = false;
    waitsToShoot_.Stop();
    ColorCircle(calmColor);
    Activate(*shooting_, false);
    Activate(*aim_, false);
    if (!turnsBack_.Running()) turnsBack_ = StartRoutine(TurnBack());
}

Routine TurrelFSM::TurnBack() {
    const Quat from = turrelObject->Rotation();
    for (float time = 0; time < restoreTurrelRotationDelay; time += Time::Delta()) {
        turrelObject->SetRotation(glm::slerp(from, startRotation_, time / restoreTurrelRotationDelay));
        co_await NextTick();
    }
    turrelObject->SetRotation(startRotation_);
    co_await Seconds(kRestsAfterTurn);
}

// --- power

void TurrelFSM::PowerOn() { Switch(Powered, true); }
void TurrelFSM::PowerOff() { Switch(Powered, false); }
void TurrelFSM::JamOn() { Switch(NotJammed, true); }
void TurrelFSM::JamOff() { Switch(NotJammed, false); }

void TurrelFSM::Switch(StateFlag flag, bool on) {
    const bool worked = IsWorking();
    on ? EnableFlags(flag) : DisableFlags(flag);
    if (IsWorking() == worked) return;
    // The turret begins again with its patrol, whatever it was doing.
    activeModules_.clear();
    isTargeting_ = false;
    waitsToShoot_.Stop();
    turnsBack_.Stop();
    if (worked) {
        targeting_->Disable();
    } else {
        targeting_->Enable();
        Activate(*patrol_, true);
    }
    ColorCircle(calmColor);
    ShowWorking(!worked);
}

void TurrelFSM::ColorCircle(Color color) {
    if (visionCircle) visionCircle->renderer->OwnMaterial()->SetColor(color);
}

void TurrelFSM::ShowWorking(bool working) {
    if (visionCircle) visionCircle->renderer->SetEnabled(working);
    for (const Ref<Renderer>& renderer : turrelRenderersWithoutGlow)
        if (renderer) renderer->SetSharedMaterial(working ? powerOnMaterial : powerOffMaterial);
    if (!glow) return;
    const std::shared_ptr<Material> light = glow->OwnMaterial();
    tween::Kill(light.get());
    tween::To(
        light.get(), [light = light.get()] { return light->GetColor().a; },
        [light = light.get()](float alpha) { light->SetColor(light->GetColor().WithAlpha(alpha)); },
        working ? 1 : 0, glowFadeOutDuration);
}

}  // namespace game
