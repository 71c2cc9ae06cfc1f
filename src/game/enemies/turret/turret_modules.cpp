#include "game/enemies/turret/turret_modules.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/targeting.h"

namespace game {

void TurrelPatrolModule::Setup(SceneObject& rotationRoot) {
    root_ = &rotationRoot;
    startAngle_ = ToEuler(rotationRoot.LocalRotation()).y;
}

void TurrelPatrolModule::OnUpdate(float deltaTime) {
    if (rotationTime <= 0) return;
    timer_ += deltaTime;
    const float side = std::sin(timer_ / rotationTime * kPi) * maxAngleRotation / 2;
    root_->SetLocalRotation(Yaw(startAngle_ + side));
}

void TurrelAimModule::OnUpdate(float) {
    const ITarget* target = GetComponent<Targeting>()->GetTarget();
    if (!target) return;
    const Vec2 way = ToXZ(target->Position() - root_->Position());
    if (way != Vec2(0)) root_->SetRotation(Yaw(YawAlong(way)));
}

void TurrelShootingModule::OnUpdate(float deltaTime) {
    shootTimer_ += deltaTime;
    if (shootTimer_ < timeBetweenShots) return;
    shootTimer_ -= timeBetweenShots;
    if (ITarget* target = GetComponent<Targeting>()->GetTarget()) Shoot(*target);
}

void TurrelShootingModule::Shoot(ITarget& target) {
    leftShoots_ = !leftShoots_;
    const Vec3 way = target.Position() - Object().Position();
    const Vec3 goal = target.HitBone().Position();
    target.GetHit(HitType::Instant, this, damage * Gameplay::enemyDamage,
                  Normalized(SetY(way, 0)) * killImpulse);
    AudioManager::PlayAtPosition(AudioPlace::Shoot_Turret, Object().Position());
    ShowShot(leftShoots_ ? left : right, goal);
    RayHit hit;
    if (!Physics::Current().Raycast(Object().Position(), way, hit, glm::length(way), glassMask)) return;
    if (Breakable* pane = hit.collider->Object().GetComponent<Breakable>())
        pane->BreakIfAllowed(hit.point, Normalized(way), BreakSource::FromShooting);
}

void TurrelShootingModule::ShowShot(const Barrel& barrel, Vec3 goal) {
    constexpr float kKick = 0.14f;  // metres
    if (barrel.shootEffect) barrel.shootEffect->Play();
    if (barrel.trace) ShowTrace(*barrel.trace, goal);
    SceneObject* object = barrel.object.Get();
    if (!object) return;
    tween::Kill(object, true);
    const float rest = object->LocalPosition().z;
    Sequence kick(object);
    kick.Append(tween::MoveLocal(*object, tween::Axis::Z, rest - kKick, animationPullTime))
        .Append(tween::MoveLocal(*object, tween::Axis::Z, rest, animationPushTime));
}

void TurrelShootingModule::ShowTrace(LineRenderer& trace, Vec3 goal) {
    constexpr float kAlpha = 0.5f, kFades = 0.25f;
    trace.points = {trace.Object().Position(), goal};
    trace.SetEnabled(true);
    tween::Kill(&trace);
    tween::Value(&trace, kAlpha, 0, kFades, [&trace](float alpha) {
        trace.color = Gradient(kWhite.WithAlpha(alpha));
    }).OnComplete(&trace, [&trace] { trace.SetEnabled(false); });
}

}  // namespace game
