#include "game/enemies/modules/mortar_attack.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/brain/area_targeting.h"
#include "game/projectiles/grenades.h"

namespace game {

void MortarAttackModData::Read(const TuningRow& row) {
    TimedConeAttackModData::Read(row);
    row.Read("MortarDamage", Damage);
    row.Read("GrenadeSpeedMinDistance", GrenadeSpeedMinDistance);
    row.Read("GrenadeSpeedMaxDistance", GrenadeSpeedMaxDistance);
}

void MortarAttackModFSM::OnStarted() {
    GrenadesAttackModBase::OnStarted();
    StartRoutine(TakeRadius());
}

Routine MortarAttackModFSM::TakeRadius() {
    co_await Until([this] { return targeting_->Initialized; });
    const RadiusTargeting& eyes = *GetComponent<RadiusTargeting>();
    minRadius_ = eyes.GetDistance();
    maxRadius_ = eyes.GetMaxDistance();
    if (radiusDrawer) radiusDrawer->SetRadius(minRadius_);
}

void MortarAttackModFSM::ShowRadius(bool show) {
    if (radiusDrawer) radiusDrawer->Object().SetActive(show);
}

void MortarAttackModFSM::Enable() {
    ResetFieldOfView();
    ShowRadius(Enabled());
}

void MortarAttackModFSM::Disable() {
    GrenadesAttackModBase::Disable();
    ShowRadius(false);
}

// A shell flies faster to a farther target, so that it is never on its way for long.
float MortarAttackModFSM::GrenadeSpeed() const {
    const float distance = glm::length(lastTargetPosition_ - Object().Position());
    const float part =
        InverseLerp(std::min(minRadius_, maxRadius_), std::max(minRadius_, maxRadius_), distance);
    return Lerp(data_.GrenadeSpeedMinDistance, data_.GrenadeSpeedMaxDistance, part);
}

void MortarAttackModFSM::Throw() {
    if (OwnerDied() || OwnerStunned()) return;
    FillHand();
    GrenadeBase& shell = *curGrenade_;
    GrenadesAttackModBase::Throw();
    if (fireFx) fireFx->Play();
    MarkLandingPlace(shell);
}

void MortarAttackModFSM::MarkLandingPlace(GrenadeBase& shell) const {
    if (!landingPlacePrefab) return;
    SceneObject& mark = Instantiate(*landingPlacePrefab, nullptr, {lastTargetPosition_});
    const float width = shell.GetExplosionRadius() * 2;
    mark.SetLocalScale({0, 1, 0});  // the mark stays flat and grows in width
    tween::Scale(mark, {width, 1, width}, 1);
    shell.EventExploded.Add(&mark, [&mark] { Destroy(mark); });
}

}  // namespace game
