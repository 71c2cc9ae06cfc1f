#include "game/level_content/hazards/trap_door.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/units_manager.h"

namespace game {
namespace {
using tween::Axis;
constexpr float kHop = 0.75f, kDrop = 0.3f;  // metres above and below the hatch
constexpr float kTiny = 0.01f;               // factor on the hero's size, which hides him

bool HeroIsDead() { return PlayerStatsHandler::instance && PlayerStatsHandler::instance->Dead(); }

void MoveOnGround(SceneObject& hero, Vec3 to, float seconds) {
    tween::Move(hero, Axis::X, to.x, seconds);
    tween::Move(hero, Axis::Z, to.z, seconds);
}
void MoveUp(SceneObject& hero, float height, float seconds, Ease ease) {
    tween::Move(hero, Axis::Y, height, seconds).SetEase(ease);
}

void Jump() {
    TrapDoor::EventCharacterJumped();
    Character::instance->Animations().Jump();
}
}  // namespace

void TrapDoor::OnStarted() {
    if (auto* box = GetComponent<BoxCollider>()) box->SetTrigger(true);
    if (coloredMesh) coloredMesh->OwnMaterial(1)->SetColor(colorScheme);
}

void TrapDoor::TurnFlaps(float angle, float seconds) {
    for (const auto& [flap, side] : {std::pair(flapL, -1.0f), {flapR, 1.0f}}) {
        if (!flap) continue;
        tween::Kill(flap.Get());
        tween::RotateLocal(*flap, {0, 0, side * angle}, seconds);
    }
}

void TrapDoor::OnTriggerEnter(Collider& other) {
    Character* hero = Character::instance.Get();
    if (!isActive_ || !linkedDoor || !hero || &other.Object() != &hero->Object() || HeroIsDead()) return;
    EventCharacterEntered(true);
    hero->Activate(true);
    Open();
    AudioManager::PlayAtPosition(AudioPlace::Trap_Door, hero->Object().Position());
    if (UnitsManager::instance) UnitsManager::instance->RemoveUnit(*PlayerTargetUnit::instance);

    const SceneObject& partner = linkedDoor->Object();
    const Vec3 out = linkedDoor->exitPosition ? linkedDoor->exitPosition->Position() - partner.Position()
                                              : partner.Forward();
    isActive_ = linkedDoor->isActive_ = false;
    // Otherwise the partner might work again before the hero is out.
    SingletonTimer::FinishMyTimers(linkedDoor.Get());
    ActivateLater();
    StopAllRoutines();
    StartRoutine(Fly(SetY(partner.Position(), hero->Object().Position().y), Normalized(SetY(out, 0))));
    other.SetEnabled(false);  // with this the hero also leaves all triggers
}

void TrapDoor::OnTriggerExit(Collider& other) {
    const Character* hero = Character::instance.Get();
    if (!isActive_ && hero && &other.Object() == &hero->Object()) ActivateLater();
}

void TrapDoor::ActivateLater() {
    SingletonTimer::AddTimer(activationDelay, this, [this] { isActive_ = true; });
}

Routine TrapDoor::Fly(Vec3 landing, Vec3 rollOut) {
    SceneObject& hero = Character::instance->Object();
    Rigidbody& body = Character::instance->Body();
    const Vec3 scale = hero.LocalScale();
    const float height = Object().Position().y;
    body.SetKinematic(true);

    Jump();
    tween::Kill(&hero);
    MoveOnGround(hero, Object().Position(), 0.3f);
    MoveUp(hero, height + kHop, 0.15f, Ease::OutSine);
    co_await Seconds(0.15f);
    MoveUp(hero, height - kDrop, 0.15f, Ease::InSine);
    tween::Scale(hero, kTiny, 0.15f).SetEase(Ease::InSine);
    co_await Seconds(0.2f);
    Close();

    tween::Move(hero, landing, flyTime).OnComplete(this, [this] {
        if (linkedDoor) linkedDoor->Open();
    });
    co_await Seconds(flyTime + 0.3f);
    hero.SetRotation(Yaw(YawAlong(ToXZ(rollOut))));
    Jump();
    co_await Seconds(0.2f);

    if (!HeroIsDead()) hero.GetComponent<Collider>()->SetEnabled(true);
    tween::Move(hero, Axis::Y, landing.y, 0.2f);
    tween::Scale(hero, scale, 0.25f).SetEase(Ease::InSine);
    co_await Seconds(0.2f);
    const Vec3 end = landing + rollOut * kRollOut;
    MoveOnGround(hero, end, 0.3f);
    MoveUp(hero, end.y + kHop, 0.15f, Ease::OutSine);
    co_await Seconds(0.15f);
    if (linkedDoor) linkedDoor->Close();
    Character::instance->Animations().Roll();
    MoveUp(hero, end.y, 0.15f, Ease::InSine);
    co_await Seconds(0.15f);

    hero.SetLocalScale(scale);
    EventCharacterEntered(false);
    if (linkedDoor) linkedDoor->ActivateLater();  // for a dead hero there is no OnTriggerExit that does this
    if (HeroIsDead()) co_return;                  // poison can kill the hero on the way
    body.SetKinematic(false);
    if (UnitsManager::instance) UnitsManager::instance->AddUnit(*PlayerTargetUnit::instance);
    Character::instance->Activate(false);
}

}  // namespace game
