#pragma once
#include <gmock/gmock.h>

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "support/world_test.h"

// Writes down what came into the trigger of its object.
class Meetings final : public engine::Component {
public:
    std::vector<std::pair<std::string, engine::Vec3>> met;  // who, and where this object stood then
    void OnTriggerEnter(engine::Collider& other) override {
        met.emplace_back(other.Object().Name(), Object().Position());
    }
};

// A world to put boxes and balls in.
class PhysicsTest : public WorldTest {
protected:
    engine::BoxCollider& Box(engine::Vec3 position, engine::Vec3 size = engine::kOne, int layer = 0) {
        engine::SceneObject& object = Create("box");
        object.SetPosition(position);
        object.SetLayer(layer);
        return object.AddComponent<engine::BoxCollider>([&](auto& box) { box.SetSize(size); });
    }
    engine::SphereCollider& Ball(engine::Vec3 position, float radius = 0.5f, int layer = 0) {
        engine::SceneObject& object = Create("ball");
        object.SetPosition(position);
        object.SetLayer(layer);
        return object.AddComponent<engine::SphereCollider>([&](auto& ball) { ball.SetRadius(radius); });
    }
    static engine::Rigidbody& MakeBody(engine::Collider& collider) {
        return collider.Object().AddComponent<engine::Rigidbody>();
    }
    static engine::Rigidbody& MakeKinematic(engine::Collider& collider) {
        return collider.Object().AddComponent<engine::Rigidbody>([](auto& body) { body.SetKinematic(true); });
    }
    engine::BoxCollider& Floor() { return Box({0, -0.5f, 0}, {50, 1, 50}); }
    // Ticks until the next physics step has run.
    void Step() { Pass(engine::Time::kPhysicsStep + engine::Time::kTick / 2); }

    engine::Physics& physics = world.System<engine::Physics>();
};
