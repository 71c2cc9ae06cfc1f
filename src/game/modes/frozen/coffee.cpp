#include "game/modes/frozen/coffee.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kEffectFades = 3;  // seconds; an effect's last particle is gone by then
}

void Coffee::StartRotateAndShowFx() {
    constexpr float kTurnTime = 2, kBob = 0.5f;  // seconds; metres
    tween::Spin(Object(), {0, 360, 0}, kTurnTime).SetEase(Ease::Linear).SetLoops(kEndless);
    tween::MoveLocal(Object(), {0, kBob, 0}, kTurnTime).SetLoops(kEndless, Loop::BackAndForth);
    fxPickUp->Object().SetParent(nullptr);
    fxPickUp->Play();
}

void Coffee::Touch(const Collider& other) {
    if (!canPickup_ || !other.GetComponent<Character>()) return;
    Pickuped();
    canPickup_ = false;
    tween::Kill(&Object());
    fxPickUp->Stop();
    engine::Destroy(fxPickUp->Object(), kEffectFades);
    engine::Destroy(Instantiate(*fxCharacter, &other.Object()), kEffectFades);
    StartRoutine(FlyInto(other.Object()));
    AudioManager::PlayAtPosition(pickupSound, Object().Position());
}

Routine Coffee::FlyInto(SceneObject& hero) {
    tween::Scale(Object(), 0, timeFlyInCharacter);
    const Ref<SceneObject> target = &hero;
    const Vec3 from = Object().Position();
    for (float left = timeFlyInCharacter; left > 0 && target; left -= Time::Delta()) {
        Object().SetPosition(Lerp(from, SetY(target->Position(), 1), 1 - left / timeFlyInCharacter));
        co_await NextTick();
    }
    engine::Destroy(Object());
}

}  // namespace game
