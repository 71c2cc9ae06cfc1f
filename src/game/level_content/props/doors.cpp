#include "game/level_content/props/doors.h"

#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_manager.h"
#include "game/level_content/devices/blink_visualisation.h"

namespace game {
namespace {
constexpr float kLockTime = 0.2f;     // seconds that the key turns
constexpr Vec3 kTumble{-130, 40, 0};  // degrees a second

void SetObstacle(const Ref<NavigationObstacle>& obstacle, bool enabled) {
    if (obstacle) obstacle->SetEnabled(enabled);
}
}  // namespace

void BurstApart(const std::vector<Ref<Rigidbody>>& parts, float speed) {
    Vec3 centre(0);
    for (const Ref<Rigidbody>& part : parts)
        centre += part->Object().Position() / static_cast<float>(parts.size());
    for (const Ref<Rigidbody>& part : parts) {
        part->SetKinematic(false);
        part->SetVelocity(part->Velocity() + Normalized(part->Object().Position() - centre) * speed);
        part->SetAngularVelocity(kTumble);  // otherwise the middle piece would land upright in the doorway
    }
}

// --- with a key

void DoorScript::Open() {
    if (std::exchange(isOpened_, true)) return;
    AudioManager::PlayAtPosition(AudioPlace::Unlock_Door, Object().Position());
    if (openEffect) openEffect->Play();
    if (idleEffect) idleEffect->Stop();
    SingletonTimer::AddTimer<&DoorScript::SwingOpen>(kLockTime, this);
}

void DoorScript::SwingOpen() {
    if (!lockParts.empty()) {
        BurstApart(lockParts, lockExplodeImpulse);
        if (auto* blink = GetComponent<BlinkVisualisation>()) blink->SetEnabled(false);
    }
    tween::RotateLocal(*movingPart, {0, opensInside ? 90 : -90, 0}, openTime)
        .SetEase(Ease::OutBack)
        .SetDelay(openDelay)
        .OnStart(this, [this] {
            if (movingPartCollider) movingPartCollider->SetEnabled(false);
            SetObstacle(obstacle, false);
        });
}

// --- electric

void ElectricDoor::OnCreated() {
    for (Door* door : {&doorL, &doorR})
        if (door->moved) door->closedX = door->moved->LocalPosition().x;
}

void ElectricDoor::PowerOff() {
    EventDoorOpened();
    Open(true);
}

void ElectricDoor::Open(bool reversePower) {
    for (const Ref<MeshRenderer>& tube : tubeRenderers)
        if (tube) tube->SetSharedMaterial(reversePower ? powerOnMat : powerOffMat);
    if (std::exchange(isOpened_, reversePower) == reversePower) return;
    const float shift = reversePower ? doorsShiftRange : 0;
    Slide(doorL, doorL.closedX - shift);
    Slide(doorR, doorR.closedX + shift);
}

void ElectricDoor::Slide(Door& door, float x) {
    if (!door.moved) return;
    tween::Kill(door.moved.Get());  // the leaf may still be sliding the other way
    tween::MoveLocal(*door.moved, tween::Axis::X, x, doorsOpenTime)
        .SetDelay(doorsOpenDelay)
        .OnStart(this, [obstacle = door.obstacle] { SetObstacle(obstacle, true); })
        .OnComplete(this, [obstacle = door.obstacle, closes = !isOpened_] { SetObstacle(obstacle, closes); });
}

// --- simple

void SimpleDoor::EnableObstacle() { SetObstacle(obstacle, true); }
void SimpleDoor::DisableObstacle() { SetObstacle(obstacle, false); }

Tween SimpleDoor::MoveTo(Vec3 position, Vec3 angles) {
    tween::Kill(doorTransform.Get());
    tween::Rotate(*doorTransform, angles, openTime).SetDelay(openDelay);
    return tween::MoveLocal(*doorTransform, position, openTime).SetDelay(openDelay).OnStart(this, [this] {
        EnableObstacle();
    });
}

void SimpleDoor::OpenDoor() {
    MoveTo(openOffset, rotation).OnComplete(this, [this] { DisableObstacle(); });
}
void SimpleDoor::CloseDoor() { MoveTo(kZero, kZero); }

}  // namespace game
