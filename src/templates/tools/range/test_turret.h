#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A test turret: it shoots at the hero whenever it sees him, so that one can try what being hit is like.
class TestTurret final : public Component {
public:
    float range = 9;        // metres
    float damage = 1;       // of a ball
    float interval = 1;     // seconds between two
    float ballSpeed = 9;    // metres a second
    Ref<SceneObject> head;  // turns to him; the balls leave it forwards

    void OnFrame() override;

private:
    void Shoot();
    float reload_ = 0;  // seconds until the next ball
};

// Flies straight on until it meets something solid, and hurts what can be hurt.
class TestBall final : public Component {
public:
    Ref<TestTurret> turret;
    Vec3 velocity{0};  // metres a second

    void OnTriggerEnter(Collider& other) override;
};

}  // namespace game
