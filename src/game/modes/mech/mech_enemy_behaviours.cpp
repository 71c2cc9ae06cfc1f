#include "game/modes/mech/mech_enemy_behaviours.h"

#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/units/breakables_util.h"
#include "game/core/units/units_manager.h"
#include "game/feel/gameplay_flow.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/projectiles/bullets.h"

namespace game {

// --- the laser's look

void MechEnemyLaserView::OnCreated() {
    exclusiveRoots_ = {idleRoot, prewarmRoot, shotRoot};
    FitToLength();
}

void MechEnemyLaserView::FitToLength() {
    for (const Ref<ParticleSystem>& system : stretchedSystems)
        if (system) system->startSize = Length;
    for (const Ref<ParticleSystem>& system : timedSystems)
        if (system)
            system->startLifetime = {Length / system->startSpeed.to, Length / system->startSpeed.from};
    for (const Ref<SceneObject>& root : lengthScaleRoots)
        root->SetLocalScale(Vec3(root->LocalScale().x, root->LocalScale().y, Length));
}

void MechEnemyLaserView::ActivateExclusiveRoot(const SceneObject& root) {
    for (const Ref<SceneObject>& exclusive : exclusiveRoots_) exclusive->SetActive(exclusive.Get() == &root);
}

void MechEnemyLaserView::SetActive(bool isActive) { Object().SetActive(isActive); }

// --- the laser

void MechEnemyLaserShotBehaviour::Init() {
    laserView->SetIdle();
    laserView->SetActive(false);
}

void MechEnemyLaserShotBehaviour::PrepareShot(float shotDelay) {
    if (isPreparingShot_ || shotDelay > prewarmDuration) return;
    isPreparingShot_ = true;
    laserView->SetPrewarm();
}

void MechEnemyLaserShotBehaviour::Shot(const MechEnemyShotRequest& request) {
    const SceneObject& muzzle = laserView->Object();
    const Vec3 way = muzzle.Forward();
    for (ITarget* unit : UnitsManager::instance->RaycastAllTargets(
             muzzle.Position(), way, request.TargetsRoleMask, laserView->Length))
        unit->GetHit(HitType::Instant, request.Source, damage, way);
    isPreparingShot_ = false;
    laserView->SetShot();
    StartRoutine(SetIdleRoutine(shotDuration));
    if (GameplayFlow::instance) GameplayFlow::instance->ShakeCamera(CameraShakeParamsSO::Type::MechShooting);
}

Routine MechEnemyLaserShotBehaviour::SetIdleRoutine(float delay) {
    co_await Seconds(delay);
    laserView->SetIdle();
}

// --- the gun

void MechEnemyProjectileShotBehaviour::Shot(const MechEnemyShotRequest& request) {
    LaunchProjectile(request);
    PlayMuzzleFx();
}

void MechEnemyProjectileShotBehaviour::LaunchProjectile(const MechEnemyShotRequest& request) {
    SceneObject& projectile = Instantiate(*projectilePrefab, nullptr, projectileAnchor->WorldPose());
    projectile.GetComponent<BulletProjectileBase>()->Launch(&request.Source->Object(),
                                                            projectileAnchor->Forward(), damage,
                                                            projectileSpeed, request.TargetsRoleMask);
}

void MechEnemyProjectileShotBehaviour::PlayMuzzleFx() {
    constexpr float kSeconds = 2;
    engine::Destroy(Instantiate(*muzzleFxPrefab, nullptr, muzzleFxAnchor->WorldPose()), kSeconds);
}

// --- how they move

void MechEnemyDroneMovement::LookAt(Vec3 position) {
    const Vec3 way = SetY(position - rotateRoot->Position(), 0);
    if (way != kZero) rotateRoot->SetRotation(LookRotation(way));
}

void MechEnemyDroneMovement::OnUpdate(const MechEnemyUpdateContext& context) {
    const Vec3 velocity =
        moveRoot->Forward() * moveSpeed + context.PlayerForwardMoveDirection * context.Config.MoveSpeed;
    moveRoot->SetPosition(moveRoot->Position() + velocity * context.DeltaTime);
    LookAt(context.PlayerPosition);
}

Vec3 MechEnemyTurretMovement::CalculateLookDirection(Vec3 position) const {
    return SetY(position - rotateRoot->Position(), 0);
}

void MechEnemyTurretMovement::PrepareUpdate(Vec3 playerPosition) {
    rotateRoot->SetRotation(LookRotation(CalculateLookDirection(playerPosition)));
}

void MechEnemyTurretMovement::OnUpdate(const MechEnemyUpdateContext& context) {
    rotateRoot->SetRotation(RotateTowards(rotateRoot->Rotation(),
                                          LookRotation(CalculateLookDirection(context.PlayerPosition)),
                                          rotationSpeed * context.DeltaTime));
}

// --- how they break

void MechEnemyBreakFracture::Init() {
    clearGo->SetActive(true);
    brokenGo->SetActive(false);
}

void MechEnemyBreakFracture::Run() {
    constexpr float kPieceTime = 2;  // seconds until the pieces disappear
    clearGo->SetActive(false);
    brokenGo->SetActive(true);
    BrokenParts parts = BreakablesUtil::CollectParts(*brokenGo);
    for (const Ref<Rigidbody>& part : parts)
        part->AddImpulse(CalculatePartImpulseDirection(part->Object().Position()) * impulse);
    BreakablesUtil::CleanUpLater(std::move(parts), kPieceTime);
}

Vec3 MechEnemyBreakFracture::CalculatePartImpulseDirection(Vec3 part) const {
    Vec3 away = Normalized(part - clearGo->Position());
    if (away == kZero) away = kUp;
    if (Angle(kUp, away) <= verticalSpreadAngleLimit) return away;
    const Vec3 aside = Normalized(SetY(away, 0));
    const float limit = Radians(verticalSpreadAngleLimit);
    return kUp * std::cos(limit) + (aside == kZero ? kForward : aside) * std::sin(limit);
}

void MechEnemyBreakVfx::Run() {
    constexpr float kSeconds = 3;
    engine::Destroy(Instantiate(*breakFxPrefab, nullptr, Object().WorldPose()), kSeconds);
}

}  // namespace game
