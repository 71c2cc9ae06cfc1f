#include "game/spare/parts/trigger_sinks.h"

#include "engine/input/input.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "game/base/game_speed.h"
#include "game/base/log.h"
#include "game/base/vector_ext.h"
#include "game/spare/helpers/scene_pools.h"

namespace game {
namespace {
constexpr float kPhysicsStep = 0.02f;  // seconds
constexpr int kBulletsInAdvance = 1000;
}  // namespace

// --- destroying

void TriggerToDestroy::OnStarted() {
    if (triggerToDestroy) triggerToDestroy->AddCallback<&TriggerToDestroy::OnTrigger>(*this);
    if (onStart) DestructIn(delayFromStart);
}

void TriggerToDestroy::DestructIn(float seconds) {
    destructionTimer_ = std::min(destructionTimer_, seconds);
    if (destructionTimer_ < kPhysicsStep / 2) Destruct();
}

void TriggerToDestroy::OnFrame() {
    destructionTimer_ -= Time::Delta();
    if (destructionTimer_ < 0) Destruct();
}

void TriggerToDestroy::Destruct() {
    if (std::exchange(destructed_, true)) return;
    if (triggerOnDestruction) triggerOnDestruction->Raise(this);
    DLog::Log("Destruction of " + Object().Name() + " is triggered.", DLog::Level::Normal,
              "DESTRUCTION (FW)");
    Destroy(target ? *target : Object(), kPhysicsStep);
}

// --- time and scenes

void TriggerToPause::OnTrigger() {
    paused_ = !paused_;
    GameSpeed::Pause(paused_);
}

void TriggerToRestartScene::OnStarted() {
    if (trigger) trigger->AddCallback<&TriggerToRestartScene::Restart>(*this);
}
void TriggerToRestartScene::OnFrame() {
    if (restartOnR && Input::KeyDown("R")) Restart();
}
void TriggerToRestartScene::Restart() {
    World& world = World::Current();
    world.LoadScene(world.ActiveScene().Path());
    if (additive) world.LoadSceneBeside(additional);
    DLog::Log("Scene restarted by trigger!", DLog::Level::Normal, "Brindle");
}

// --- bodies and bullets

void TriggerToPushRigidbody::OnTrigger() {
    const Vec2 middle{0.5f, 0.5f / Camera::Main()->Aspect()};
    Vec2 push = pushTrigger->Position - middle;
    if (glm::length(push) < minAmplitude) push = Normalized(push) * minAmplitude;
    targetBody->AddImpulse(Vec3(push.x, 0, push.y) * forcePower);
}

void TriggerToShoot::OnStarted() {
    if (shootTrigger) shootTrigger->AddCallback<&TriggerToShoot::OnShoot>(*this);
    if (simpleTrigger) simpleTrigger->AddCallback<&TriggerToShoot::OnSimple>(*this);
    if (bullet) SingletonPools::Preload(*bullet, kBulletsInAdvance);
}

void TriggerToShoot::OnSimple() { ShootAt(Vec2(Object().Position()) + Vec2(1, 0)); }

SceneObject* TriggerToShoot::ShootAt(Vec2 point) {
    if (!reloadCD.Ready()) return nullptr;
    if (!bullet) {
        DLog::Error("There is no bullet for " + Object().Name(), DLog::Level::Normal, "SHOOT (FW)");
        return nullptr;
    }
    const Vec3 from = Object().Position();
    SceneObject& shot = SingletonPools::Create(*bullet, &Object(), {from, RotateTo(point - Vec2(from))});
    if (triggerOnShoot) triggerOnShoot->Raise(this);
    reloadCD.Set();
    return &shot;
}

}  // namespace game
