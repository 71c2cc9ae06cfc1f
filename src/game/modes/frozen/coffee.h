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

// A hot cup of coffee that was inside an ice box.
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
    // A hero who already stands here when the cup is ready gets it, too.
    void OnTriggerStay(Collider& other) override { Touch(other); }

private:
    void Touch(const Collider& other);
    Routine FlyInto(SceneObject& hero);

    bool canPickup_ = false;
};

}  // namespace game
