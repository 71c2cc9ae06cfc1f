#include "game/level_content/devices/lasers_trap.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/base/debug_draw.h"
#include "game/character/character.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/level_content/devices/electrocution.h"

namespace game {

// --- one beam

void LaserElement::SetLaserLength(float length) {
    length_ = length;
    const Vec3 scale = laserTransform->LocalScale();
    const float parents = laserTransform->WorldScale().z / scale.z;
    laserTransform->SetLocalScale({scale.x, scale.y, length / referenceLaserLength / parents});
    if (const Camera* camera = glow ? Camera::Main() : nullptr) {
        const Vec3 angles = ToEuler(glow->LocalRotation());
        glow->SetLocalRotation(FromEuler({ToEuler(camera->Object().Rotation()).x, angles.y, angles.z}));
    }
}

Collider* LaserElement::GetCollisionAndUpdateLength() {
    const bool heroIsThere = Character::instance && Character::instance->Enabled();
    RayHit hit;
    const bool stopped =
        Raycast(Object().Position(), heroIsThere ? collisionMask : noCharacterCollision, hit);
    SetLaserLength(stopped ? hit.distance : laserMaxLen);
    return stopped ? hit.collider.Get() : nullptr;
}

bool LaserElement::Raycast(Vec3 origin, LayerMask mask, RayHit& hit) const {
    if (!DDraw::Raycast(origin, Object().Forward(), hit, laserMaxLen, mask)) return false;
    const EnemyFSM* enemy = hit.collider->GetComponent<EnemyFSM>();
    return !enemy || !enemy->GetSkinHost() || enemy->GetSkinHost()->BodyRenderer().Enabled();
}

// --- the trap

void LasersTrap::OnStarted() {
    for (LaserElement* laser : Object().GetComponentsInChildren<LaserElement>()) {
        laser->SetLaserLength(LaserElement::kHidden);
        lasers_.push_back(laser);
    }
}

void LasersTrap::OnFrame() {
    TimersUpdate(Time::Delta());
    activatedPercentage_ = std::min(activatedPercentage_ + Time::Delta() / kActivateTime, 1.0f);
    if (Time::Tick() % 2 == 0) UpdateLasers();
}

void LasersTrap::TimersUpdate(float delta) {
    damagedTimer_ -= delta;
    alertedTimer_ -= delta;
}

void LasersTrap::UpdateLasers() {
    if (!IsActive() && activatedPercentage_ > 0.999f) {
        for (const Ref<LaserElement>& laser : lasers_) laser->SetLaserLength(LaserElement::kHidden);
        return;
    }
    for (const Ref<LaserElement>& laser : lasers_) {
        Collider* collider = laser->GetCollisionAndUpdateLength();
        if (activatedPercentage_ < 1) {
            const float part = IsActive() ? activatedPercentage_ : 1 - activatedPercentage_;
            laser->SetLaserLength(std::max(laser->Length() * part, LaserElement::kHidden));
        } else if (collider) {
            ProcessLaserElementCollision(*laser, *collider);
        }
    }
}

void LasersTrap::ProcessLaserElementCollision(const LaserElement& element, Collider& collider) {
    const Vec3 impulse = element.Object().Forward() * hitImpulse;
    if (const Character* hero = collider.GetComponent<Character>(); hero && hero->Enabled()) {
        if (PlayerTargetUnit::instance) UnitCollision(*PlayerTargetUnit::instance, impulse);
    } else if (EnemyFSM* enemy = collider.GetComponent<EnemyFSM>();
               enemy && TargetMasks::IsInMask(enemy->Role(), targetsMask)) {
        UnitCollision(*enemy, impulse);
    }
}

void LasersTrap::UnitCollision(ITarget& target, Vec3 impulse) {
    if (damagedTimer_ > 0 && lastTarget_ != &target) damagedTimer_ = -1;
    if (damagedTimer_ < 0) {
        damagedTimer_ = damagePeriod;
        ShowElectrocution(target, electrocuteEffect);
        AudioManager::PlayAtPosition(electrocuteSound, Object().Position());
        target.GetHit(HitType::UnreflectableDirect, this, damageAmount * Gameplay::enemyDamage, impulse);
    }
    if (alertedTimer_ < 0 && AlertEnabler::instance && Character::instance) {
        AlertEnabler::instance->Alert(HeroPlace());
        alertedTimer_ = AlertEnabler::instance->AlertTime();
    }
    lastTarget_ = &target;
}

// --- its power

void LasersTrap::Switch(bool& flag, bool value) {
    flag = value;
    UpdateActivation();
}

void LasersTrap::UpdateActivation() {
    const bool active = IsActive();
    if (std::exchange(prevActive_, active) != active) activatedPercentage_ = 0;
    for (const Ref<MeshRenderer>& wire : deactivatedWires)
        wire->SetSharedMaterial(active ? activatedMat : deactivatedMat);
}

}  // namespace game
