#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

// A hot cup out of an ice box.
class Coffee final : public Component {
public:
    Event<> Pickuped;

    float timeFlyInCharacter = 0.5f;        // seconds
    Ref<ParticleSystem> fxPickUp;           // around the waiting cup
    const Template* fxCharacter = nullptr;  // on the hero who drinks it
    AudioPlace pickupSound = AudioPlace::Coffee_Pickup;

    void StartRotateAndShowFx();
    void Activate() { canPickup_ = true; }

    void OnTriggerEnter(Collider& other) override { Touch(other); }
    void OnTriggerStay(Collider& other) override { Touch(other); }  // who waits for it gets it too

private:
    void Touch(const Collider& other);
    Routine FlyInto(SceneObject& hero);

    bool canPickup_ = false;
};

}  // namespace game
