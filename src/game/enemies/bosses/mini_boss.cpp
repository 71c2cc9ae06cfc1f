#include "game/enemies/bosses/mini_boss.h"

#include "engine/core/time.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/skin_host.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"

namespace game {

// --- the gun

void MiniBossBarraels::OnFrame() {
    if (speed_ <= 0 && acceleration_ <= 0) return;
    speed_ = std::clamp(speed_ + acceleration_ * Time::Delta(), 0.0f, maxSpeed);
    Object().SetLocalRotation(Object().LocalRotation() * AngleAxis(speed_ * Time::Delta(), kForward));
}

void MiniBossBarraels::OnCreated() {
    if (aimTransform) aimHeight_ = aimTransform->LocalPosition().y;
}
void MiniBossBarraels::ShakeOffset() {
    if (!aimTransform) return;
    const float time = static_cast<float>(std::fmod(Time::Now(), 1000));
    const float height = WaveSin(time, aimHeight_, barrelShakeOffset * speed_ / maxSpeed, barrelShakeSpeed);
    aimTransform->SetLocalPosition(SetY(aimTransform->LocalPosition(), height));
}

void MiniBossFireAttackModFSM::Attack() {
    BulletBossAttackModFSM::Attack();
    if (!audioEmitter_ || !audioEmitter_->IsPlaying())
        audioEmitter_ = AudioManager::PlayAtPosition(AudioPlace::MiniBoss_Shoot, Object().Position(), true);
    if (barrelRotator) barrelRotator->SpeedUp();
}

void MiniBossFireAttackModFSM::StopFire() {
    BulletBossAttackModFSM::StopFire();
    if (barrelRotator) barrelRotator->SlowDown();
    AudioManager::Stop(std::exchange(audioEmitter_, nullptr));
}

void MiniBossFireAttackModFSM::Interrupt() {
    BulletBossAttackModFSM::Interrupt();
    StopFire();
}

void MiniBossFireAttackModFSM::OnDisabled() {
    BulletBossAttackModFSM::OnDisabled();
    StopFire();
}

// --- the case

void MiniBossRewrard::OnStarted() {
    movingObj->SetActive(false);
    glow->SetActive(false);
    secondGlow->SetActive(false);
    movingObj->GetComponent<RagdollController>()->DisableRagdoll();
    if (Damageable* boss = Object().GetComponentInParents<Damageable>())
        boss->EventDeath.Add<&MiniBossRewrard::OnDeath>(this);
}

void MiniBossRewrard::OnDeath(Component*, IHittable*, float, Vec3) {
    const EnemySkinHost* skin = Object().GetComponentInParents<EnemySkinHost>();
    const Vec3 from = SetY(skin ? skin->HitBone().Position() : Object().Position(), 0);
    Object().SetParent(nullptr);
    StartRoutine(Drop(from));
}

Routine MiniBossRewrard::Drop(Vec3 from) {
    constexpr float kGlowHeight = 0.15f, kGlowSize = 2.2f;  // metres
    const Vec3 place = FallPosition(from);
    co_await NextTick();
    glow->SetPosition(SetY(place, kGlowHeight));
    glow->SetLocalScale(0);
    glow->SetActive(true);
    movingObj->SetPose({from, kNoRotation});
    movingObj->SetActive(true);
    tween::Spin(*movingObj, {0, 360, 0}, flyTime).SetEase(Ease::OutQuad);
    co_await tween::Move(*movingObj, place, flyTime).SetEase(Ease::Linear);
    secondGlow->SetPosition(glow->Position());
    secondGlow->SetLocalScale(0);
    secondGlow->SetActive(true);
    tween::Scale(*glow, kGlowSize, 0.6f).SetEase(Ease::OutBack);
    co_await tween::Scale(*secondGlow, 1, 0.8f).SetDelay(0.1f);
    Open(place);
}

void MiniBossRewrard::Open(Vec3 place) {
    constexpr float kLidAngle = -110, kGlows = 4;
    if (lid) tween::RotateLocal(*lid, {kLidAngle, 0, 0}, 0.4f).SetEase(Ease::OutBack);
    AudioManager::PlayAtPosition(AudioPlace::UI_Boss_Chest_Open, place);
    Gameplay::EventResumed.AddOnce<&MiniBossRewrard::MakePhysical>(this);
    EventCaseDropped(place);
    SingletonTimer::AddTimer(kGlows, this, [this] {
        tween::Scale(*glow, 0.0f, 0.2f).SetEase(Ease::OutCirc).OnComplete(this, [this] {
            glow->SetActive(false);
            secondGlow->SetActive(false);
        });
    });
}

void MiniBossRewrard::MakePhysical() { movingObj->GetComponent<RagdollController>()->EnableRagdoll(); }

// The first free spot around the boss, or right below him when there is none.
Vec3 MiniBossRewrard::FallPosition(Vec3 from) const {
    constexpr Vec2 kSides[] = {{1, -1}, {-1, -1}, {0, -1}, {-1, 0}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}};
    constexpr float kSightHeight = 0.25f, kRoomHeight = 0.75f, kRoom = 0.5f, kOnFloor = 0.3f;
    Physics& physics = Physics::Current();
    for (const Vec2 side : kSides) {
        const Vec3 place = from + Vec3(side.x, 0, side.y) * xOffset;
        const Vec3 start = from + kUp * kSightHeight, way = place + kUp * kRoom - start;
        if (Navigation::Current().SamplePosition(place, kOnFloor) &&  // not beyond the edge of the floor
            !physics.Raycast(start, way, glm::length(way) + kRoom, masks::kWallsAndGlass) &&
            physics.OverlapSphere(place + kUp * kRoomHeight, kRoom, masks::kWallsAndGlass).empty())
            return place;
    }
    return from;
}

}  // namespace game
