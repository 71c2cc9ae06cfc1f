#include "game/modes/infection/hostage_group.h"

#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/character.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/marker_factory.h"

namespace game {
namespace {
constexpr float kGrownFloor = 2;  // factor on the size of the mark on the floor during the infection
constexpr float kFloorTime = 0.75f;
constexpr float kNearlyOver = 0.99f;  // fraction of the infection's time
constexpr Color kSick = Color::Hex(0x5fd23a, 0);
constexpr float kMarkerStays = 1;  // seconds that the marker stays after the hostages have turned

void FadeShine(Renderer& shine, float alpha, float seconds) {
    const std::shared_ptr<Material> material = shine.OwnMaterial();
    tween::To(
        &shine, [material] { return material->GetColor().a; },
        [material](float a) { material->SetColor(material->GetColor().WithAlpha(a)); }, alpha, seconds);
}
}  // namespace

void HostageGroup::OnStarted() {
    FindHostages();
    if (isTutorialGroup) {
        StartHostagesInfecting();
    } else {
        Gameplay::EventStarted.AddOnce<&HostageGroup::StartDelay>(this);
    }
}

void HostageGroup::FindHostages() {
    for (HostageAI* hostage : Object().GetComponentsInChildren<HostageAI>()) {
        hostage->SetNormalState();
        hostages_.emplace_back(hostage);
        CharacterSkinHost& skin = *hostage->GetComponent<CharacterSkinHost>();
        Renderer& body = skin.BodyRenderer();
        skin.ActivateAddColor(body.OwnMaterial());
        body.OwnMaterial()->SetColor(AddColor, kSick);
        hostageRenderers_.emplace_back(&body);
        UnitsManager::instance->RemoveUnit(*hostage);  // only TargetHostageGroup may choose him as a victim
    }
    TintHostages(0);
}

void HostageGroup::StartDelay() {
    Gameplay::EventStarted.Remove<&HostageGroup::StartDelay>(this);
    delayInfectionTimer_ =
        SingletonTimer::AddTimer<&HostageGroup::StartHostagesInfecting>(offsetStartTimer, this);
}

// --- the infection

void HostageGroup::StartHostagesInfecting() {
    isInfected_ = true;
    infectionTimer_ = SingletonTimer::AddTimer<&HostageGroup::InfectHostages>(infectionTime, this);
    uiTimer_ = &UITimerManager::AddTimer<UITimerHostageGroup>(timerTransform->Position(), infectionTimer_);
    uiTimer_->SetupVisual(false, true, false, kSick.WithAlpha(1));
    markerHostageGroup_ = &UIMarkerFactory::Create<UIMarkerHostageGroup>(Object(), UIMarkerIcon::Hostage);
    for (const Ref<HostageAI>& hostage : hostages_)
        if (hostage) hostage->SetTerrified();
    tween::Scale(*floorFx, kGrownFloor, kFloorTime);
    infectionEvent();
}

void HostageGroup::TintHostages(float alpha) {
    for (const Ref<Renderer>& renderer : hostageRenderers_)
        if (renderer) UpdateRendererMaterialAddColor(*renderer, alpha);
}

void HostageGroup::UpdateRendererMaterialAddColor(Renderer& renderer, float alpha) {
    const std::shared_ptr<Material> material = renderer.OwnMaterial();
    material->SetColor(AddColor, material->GetColor(AddColor).WithAlpha(alpha));
}

void HostageGroup::OnFrame() {
    if (!Character::instance) return;
    const float distance = glm::distance(HeroPlace(), Position());
    const bool isInside = distance < freeUpRadius;
    CheckEntry(isInside);
    if (isInfected_) ShowProgress();
    if (isInside) FreeUpHostages();
}

void HostageGroup::CheckEntry(bool isInside) {
    if (isInside && !isPlayerEntered_) EventPlayerIsNear(*this);
    isPlayerEntered_ = isInside;
}

void HostageGroup::ShowProgress() {
    const float progress = infectionTimer_->Progress();
    floorRenderer->OwnMaterial()->SetFloat(FillAmount, progress);
    TintHostages(progress * addColorFinalAlpha);
    if (markerHostageGroup_) {
        markerHostageGroup_->SetProgress(progress);
        if (progress >= kNearlyOver) markerHostageGroup_->Shake();
    }
    if (infectionTimer_->TimeLeft() < timeLeftToBounce) {
        if (markerHostageGroup_) markerHostageGroup_->Bounce();
        if (uiTimer_) uiTimer_->PlayBounce();
    }
    if (uiTimer_) uiTimer_->ActivateArrow(isArrowActive_);
}

// --- cured in time

void HostageGroup::FreeUpHostages() {
    CureOnCharacter* cure = CureOnCharacter::instance.Get();
    if (!isInfected_ || !cure || !cure->HasCure()) return;
    cure->SpendCure();
    TintHostages(0);
    for (Ref<HostageAI>& hostage : hostages_) {
        if (!hostage) continue;
        hostage->Object().SetParent(nullptr);
        hostage->FreeUp();
        hostage = nullptr;
    }
    DestroyMarker(0);
    RemoveGroup();
    ShowShine();
    freeUpEvent();
}

void HostageGroup::ShowShine() {
    Renderer& shine = *fxShine->GetComponentInChildren<Renderer>(true);
    floorFx->SetLocalScale(kGrownFloor);
    FadeShine(shine, 1, 1);
    fxShine->SetActive(true);
    fxShine->SetLocalScale({1, 0, 1});
    tween::Scale(*fxShine, {1, 1.4f, 1}, 0.25f).OnComplete(this, [this, &shine] {
        tween::Kill(&shine);
        FadeShine(shine, 0, 0.5f);
        tween::Scale(*floorFx, 0, 2);
        tween::Scale(*fxShine, {1, 0, 1}, 0.5f);
    });
}

// --- too late

void HostageGroup::InfectHostages() {
    infectionEndedEvent();
    tween::Scale(*floorFx, 0, kFloorTime);
    std::vector<Vec3> places;
    std::vector<HostageAI::Sex> sexes;
    for (const Ref<HostageAI>& hostage : hostages_) {
        if (!hostage) continue;
        places.push_back(hostage->Position());
        sexes.push_back(hostage->GetSex());
        hostage->Object().SetActive(false);
    }
    EventTimesUp(places, sexes);
    AudioManager::PlayAtPosition(infectionSound, Position());
    DestroyMarker(kMarkerStays);
    RemoveGroup();
}

void HostageGroup::DestroyMarker(float delay) {
    if (!markerHostageGroup_) return;
    if (delay == 0) return markerHostageGroup_->HideAndDestroy();
    SingletonTimer::AddTimer(delay, markerHostageGroup_.Get(),
                             [marker = markerHostageGroup_] { marker->HideAndDestroy(); });
}

void HostageGroup::RemoveGroup() {
    isArrowActive_ = false;
    if (uiTimer_) {
        uiTimer_->ActivateArrow(false);
        uiTimer_->Object().SetActive(false);
        engine::Destroy(uiTimer_->Object());
    }
    infectionTimer_->Stop();
    EventGroupRemoved(*this);
    SetEnabled(false);
}

// --- for the mode

void HostageGroup::ArrowActivate(bool active) {
    isArrowActive_ = active;
    if (isInfected_ && uiTimer_) uiTimer_->ActivateArrow(active);
}

const TimerHandle& HostageGroup::RunningTimer() const {
    return infectionTimer_ ? infectionTimer_ : delayInfectionTimer_;
}

void HostageGroup::ActivateTimers(bool active) {
    if (RunningTimer()) RunningTimer()->enabled = active;
}

void HostageGroup::SetTimersVisibility(bool visible) {
    if (markerHostageGroup_) markerHostageGroup_->Object().SetActive(visible);
    if (uiTimer_) uiTimer_->Object().SetActive(visible);
}

}  // namespace game
