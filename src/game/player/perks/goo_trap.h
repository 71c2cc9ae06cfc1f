#pragma once
#include "engine/core/interface_ref.h"
#include "engine/routines/routine.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/targets.h"

namespace game {

// Goo on the floor. It jumps at the first enemy who comes near; if the hero is there before, it is armour for
// him.
class BlackgooTrapAI final : public Component {
public:
    float damage = 1;
    float impulse = 15;         // of the push, units a second
    float activationRange = 3;  // of enemies, on the ground
    float pickupRange = 1.5f;   // of the hero
    float sleepDelay = 0.5f;    // seconds until it watches
    float attackTime = 0.5f;    // seconds of the jump
    float armorAmount = 0.5f;
    Ref<SceneObject> trap;         // what lies on the floor
    Ref<SceneObject> airParticle;  // what jumps
    const Template* splash = nullptr;

    void ActivateTrap();

private:
    Routine Watch();
    Routine Collect();
    Routine Attack(InterfaceRef<IHittable> target);
    Routine Jump(Ref<SceneObject> goal);
    void Hit(IHittable& target, Vec3 direction);
    void Finish();
    void Splash(Vec3 place) const;

    bool goalDied_ = false;  // on its way to him
};

}  // namespace game
