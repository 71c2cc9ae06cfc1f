#include "game/enemies/modules/cone_attack.h"

#include "engine/animation/aim_solver.h"
#include "engine/core/time.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/log.h"
#include "game/character/skin_host.h"
#include "game/core/units/targets.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/field_of_view.h"

namespace game {
namespace {
// Seconds until the cone looks calm. A hit interrupts the enemy for less, so the cone doesn't flicker.
constexpr float kCalmsAfter = 0.8f;
}  // namespace

void ConeAttackModFSM::OnCreated() {
    targeting_ = GetComponent<Targeting>();
    skinHost_ = GetComponent<CharacterSkinHost>();
}

void ConeAttackModFSM::OnStarted() {
    SetConeVisible(showCone);
    if (cone && GetComponent<ConeTargeting>()) StartRoutine(InitCone());
}

Routine ConeAttackModFSM::InitCone() {
    constexpr float kPatience = 2;  // seconds
    const double end = Time::Now() + kPatience;
    const ConeTargeting& eyes = *GetComponent<ConeTargeting>();
    co_await Until([&] { return eyes.Initialized || Time::Now() > end; });
    if (!eyes.Initialized) {
        DLog::Error("ConeShootineModFSM.TargetingFSM is not initialized", &Object());
        co_return;
    }
    cone->Init(eyes.GetDistance(), eyes.VisionAngle());
    ShowCalm();
}

// The cone stays hidden while the enemy is stunned or in smoke, whoever wants to show it.
void ConeAttackModFSM::SetConeVisible(bool visible) {
    if (cone) cone->renderer->SetEnabled(visible && !isDisabled_ && !OwnerStunned());
}

bool ConeAttackModFSM::OwnerStunned() const {
    const EnemyFSM* enemy = GetComponent<EnemyFSM>();
    return enemy && enemy->Stunned();
}

void ConeAttackModFSM::SetConeMaterial(const std::shared_ptr<Material>& material) {
    calming_.Stop();
    if (cone && material && cone->renderer->SharedMaterial() != material)
        cone->renderer->SetSharedMaterial(material);
}

// The cone doesn't look calm at once: under fire a large cone would flash from red to yellow and back, often
// in a second.
void ConeAttackModFSM::ShowCalm() {
    if (!cone || cone->renderer->SharedMaterial() != aggro) return SetConeMaterial(calm);
    if (calming_.Running()) return;
    calming_ = StartRoutine([this]() -> Routine {
        co_await Seconds(kCalmsAfter);
        SetConeMaterial(calm);
    });
}

void ConeAttackModFSM::ResetFieldOfView() {
    showCone = true;
    SetConeVisible(true);
    ShowCalm();
    if (cone) cone->Object().SetLocalRotation(kNoRotation);
}

void ConeAttackModFSM::Disable() {
    SetConeVisible(false);
    StopAiming();
}

void ConeAttackModFSM::ActivateVisual(bool active) {
    isDisabled_ = !active;
    showCone = active;
    SetConeVisible(active);
}

void ConeAttackModFSM::ShowCone(bool show) {
    ActivateVisual(show);
    ShowConeAgroed = true;
}

void ConeAttackModFSM::StartAiming(const ITarget& target) {
    if (!skinHost_) return;
    AimSolver& aimer = skinHost_->Aimer();
    aimer.Target().SetParent(&target.HitBone(), false);
    aimer.Target().SetLocalPosition(kZero);
    aimer.SetEnabled(true);
}

void ConeAttackModFSM::StopAiming() {
    if (skinHost_) skinHost_->Aimer().SetEnabled(false);
}

}  // namespace game
