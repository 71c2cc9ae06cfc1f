#pragma once
#include "engine/core/event.h"
#include "engine/physics/collision.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Raises an event when its body hits something.
class CollisionDetector final : public Component {
public:
    Event<const Collision&> EventOnCollisionEnter;

    void OnCollisionEnter(const Collision& collision) override {
        if (Enabled()) EventOnCollisionEnter(collision);
    }
};

}  // namespace game
