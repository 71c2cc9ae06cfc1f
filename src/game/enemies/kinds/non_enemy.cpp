#include "game/enemies/kinds/non_enemy.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/skin_host.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/area_targeting.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemies.h"
#include "game/enemies/harm/sliced_enemy.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/enemies/modules/hear_alert_marker.h"

namespace game {
namespace {
constexpr float kHuntsAfter = 0.1f;   // seconds
constexpr float kFullRotation = 360;  // degrees; the turned enemy sees all around
constexpr int kTicksPerSearch = 20;
}  // namespace

void NonEnemyFSM::Init(EnemyFSM& enemy, const ColorifyMaterialData& materialData, UnitRole newTargetingMask,
                       float empower) {
    // The buffs and the stun of the enemy's old EnemyFSM would never end for the new one.
    if (EnemyBuffHost* buffs = GetComponent<EnemyBuffHost>()) buffs->Clear();
    enemy.Unstun();
    if (enemy.InSmoke()) SetInSmoke(false);  // otherwise smoke would go on hiding the friend
    id = enemy.id;
    Tint(materialData);
    SetRoleMask(newTargetingMask);
    // An enemy who is turned a second time keeps this component, and only gets the new settings.
    if (&enemy != this) {
        EnemyCollection::AddNonEnemy(*this);
        EnemyCollection::instance->AddToAlmostKilled(*this);
        if (SlicedEnemy* pieces = SlicedEnemiesController::TryGetSlicedEnemy(enemy)) {
            SlicedEnemiesController::StopSlicedEnemyTracking(enemy);
            Destroy(pieces->Object());
        }
        if (UnitsManager::instance) UnitsManager::instance->RemoveUnit(enemy);
        EnemyCollection::instance->DestroyEnemyFsm(enemy);
        if (ConeTargeting* cone = GetComponent<ConeTargeting>()) cone->SetOwner(*this);
    }
    StartRoutine(SetUp(empower));
}

void NonEnemyFSM::Tint(const ColorifyMaterialData& materialData) {
    if (!skinHost_) return;
    const std::shared_ptr<Material> material = skinHost_->BodyRenderer().OwnMaterial();
    materialData.ApplyMaterial(*material);
    for (const Ref<Renderer>& worn : skinHost_->additionalRenderers)
        if (worn) worn->SetSharedMaterial(material);
}

void NonEnemyFSM::SetRoleMask(UnitRole mask) {
    if (targeting_) targeting_->TargetsRoleMask = mask;
}

Routine NonEnemyFSM::SetUp(float empower) {
    co_await Seconds(kHuntsAfter);
    if (Died()) co_return;
    if (hearMod_) hearMod_->SetMarkAvailable(false);  // marks over the head are only for enemies of the hero
    if (GetComponent<ConeTargeting>()) {
        OpenEyes(empower);
    } else if (GetComponent<RadiusTargeting>()) {
        targeting_->ClearTarget();
        prey_ = nullptr;
        SwitchCurrent(attackMod_.Get());
    }
    SetNearestEnemy();
}

void NonEnemyFSM::OpenEyes(float empower) {
    GetComponent<ConeTargeting>()->ChangeVisionAngle(kFullRotation);
    if (empower > 1 && !std::exchange(empowered_, true)) {
        for (PacedModFSM* module :
             std::initializer_list<PacedModFSM*>{attackMod_.Get(), movementMod_.Get(), hearMod_.Get()})
            if (module) module->SpeedUp(empower);
        if (Animator* animator = GetComponent<Animator>()) animator->speed *= empower;
    }
    if (attackMod_) {
        attackMod_->ResetFieldOfView();
        attackMod_->ActivateVisual(false);
        attackMod_->Interrupt();
    }
    targeting_->ClearTarget();
    if (HearAlertMarkerModFSM* ears = dynamic_cast<HearAlertMarkerModFSM*>(hearMod_.Get())) ears->Disable();
}

void NonEnemyFSM::SetNearestEnemy() {
    bool walledIn = false;
    EnemyFSM* nearest = EnemyCollection::instance->GetNearestWithoutOcclusion(Position(), walledIn);
    if (!nearest || !hearMod_) return;
    prey_ = nearest;
    if (!IsCurrent(hearMod_.Get())) SwitchCurrent(hearMod_.Get());
    hearMod_->Hear(SetY(nearest->Position(), 0));
}

// False when the prey is dead, or when the enemy went to where it stood, didn't find it and came back. Then
// he has to look for prey again. A mortar never goes there, and would only turn to and fro.
bool NonEnemyFSM::Hunts() const {
    return prey_ && !prey_->Died() && (!hearMod_->IsFinished() || GetComponent<RadiusTargeting>());
}

void NonEnemyFSM::Cycle(float delta) {
    if (stunned_) return;
    if (IsCurrent(attackMod_.Get())) {
        if (targeting_->HasTarget())
            attackMod_->Act(delta);
        else
            SwitchCurrent(hearMod_.Get());
    } else if (IsCurrent(hearMod_.Get())) {
        if (targeting_->HasTarget())
            SwitchCurrent(attackMod_.Get());
        else if (Hunts() || Time::Tick() % kTicksPerSearch != 0)
            hearMod_->Act(delta);
        else
            SetNearestEnemy();
    }
}

// Smoke never hides a friend of the hero. His vision cone stays hidden in and out of smoke.
void NonEnemyFSM::SetInSmoke(bool) {
    if (skinHost_) skinHost_->SetInSmoke(false);
    if (!Died()) GetDamageable().ActivateHealthIndicator(true);
}

void NonEnemyFSM::AddHeart(const Template& heartsPrefab, float height) {
    SceneObject& hearts = Instantiate(heartsPrefab, &Object());
    hearts.SetPosition(SetY(Position(), HitBone().Position().y + height));
    hearts_ = hearts.GetComponentInChildren<ParticleSystem>();
    if (!hearts_) return;
    hearts_->Play();
    ParticleSystem* shown = hearts_.Get();
    GetDamageable().EventDeath.Add(shown, [=](Component*, IHittable*, float, Vec3) { shown->Stop(); });
}

void NonEnemyFSM::OnDestroyed() {
    if (hearts_) hearts_->Stop();
    EnemyFSM::OnDestroyed();
}

}  // namespace game
