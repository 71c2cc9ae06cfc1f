#pragma once
#include "engine/physics/collision.h"
#include "game/core/units/breakable.h"

namespace game {

// What breaks a thing by touching it.
struct Touch {
    bool breaks = false;
    bool withNoise = false;  // enemies hear it
};

struct BreakableExtensions {
    static Touch ShouldCollideWithAliveCharacter(const Breakable& breakable, const SceneObject& other);
    // Also a piece of somebody who was cut apart.
    static Touch ShouldCollideWithFallingCorpse(const Breakable& breakable, const SceneObject& other);

    // Where it was struck, and away from what struck it.
    static void BreakByCollision(Breakable& breakable, const Collision& collision);
    // The same, and whoever hears it comes to look.
    static void BreakByTouch(Breakable& breakable, const Collision& collision, Touch touch);
};

// Whether the hero, an enemy or a piece of one above or at this object is dead.
bool BelongsToCorpse(const SceneObject& object);

}  // namespace game
