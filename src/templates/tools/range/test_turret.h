#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A test turret: it shoots at the hero whenever it sees him, so that one can try what being hit is like.
class TestTurret final : public Component {
public:
    float range = 9;        // metres
    float damage = 1;       // damage of a ball
    float interval = 1;     // seconds between two balls
    float ballSpeed = 9;    // metres a second
    Ref<SceneObject> head;  // turns to the hero; the balls fly along its forward axis

    void OnFrame() override;

private:
    void Shoot();
    float reload_ = 0;  // seconds until the next ball
};

// The turret's ball. It flies straight until it hits something solid, and hurts targets that it hits.
class TestBall final : public Component {
public:
    Ref<TestTurret> turret;
    Vec3 velocity{0};  // metres a second

    void OnTriggerEnter(Collider& other) override;
};

}  // namespace game
