#pragma once
#include "engine/core/interface_ref.h"
#include "engine/routines/routine.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/targets.h"

namespace game {

// Goo on the floor. It jumps at the first enemy who comes near. If the hero comes near first, it jumps at him
// and gives him armour.
class BlackgooTrapAI final : public Component {
public:
    float damage = 1;
    float impulse = 15;         // of the push, metres a second
    float activationRange = 3;  // an enemy's distance on the ground at which the goo attacks
    float pickupRange = 1.5f;   // the hero's distance at which the goo jumps to him
    float sleepDelay = 0.5f;    // seconds until the goo begins to look for enemies and the hero
    float attackTime = 0.5f;    // seconds that the goo's jump takes
    float armorAmount = 0.5f;
    Ref<SceneObject> trap;         // the goo on the floor
    Ref<SceneObject> airParticle;  // the goo while it jumps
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

    bool goalDied_ = false;  // the target died while the goo was jumping at it
};

}  // namespace game
