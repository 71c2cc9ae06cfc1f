#pragma once
#include "engine/physics/collision.h"
#include "game/core/units/breakable.h"

namespace game {

// Says whether a touch breaks a thing.
struct Touch {
    bool breaks = false;
    bool withNoise = false;  // enemies hear it
};

struct BreakableExtensions {
    static Touch ShouldCollideWithAliveCharacter(const Breakable& breakable, const SceneObject& other);
    // Also for a piece of an enemy who was cut apart.
    static Touch ShouldCollideWithFallingCorpse(const Breakable& breakable, const SceneObject& other);

    // Breaks the thing where it was hit, and pushes its pieces away from what hit it.
    static void BreakByCollision(Breakable& breakable, const Collision& collision);
    // Like BreakByCollision, if the touch breaks the thing. With noise, enemies who hear it come to look.
    static void BreakByTouch(Breakable& breakable, const Collision& collision, Touch touch);
};

// Whether the object is a part of a dead hero, of a dead enemy, or of an enemy who was cut apart.
bool BelongsToCorpse(const SceneObject& object);

}  // namespace game
