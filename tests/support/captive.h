#pragma once
#include "engine/physics/collider.h"
#include "game/core/units/targets.h"

namespace game {

// A hostage who only stands there, and remembers whether he was struck.
class Captive final : public Component, public Unit {
public:
    bool struck = false;

    Vec3 Position() const override { return Object().Position(); }
    UnitRole Role() const override { return UnitRole::Hostage; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit&) override { struck = true; }

    void OnCreated() override {
        Object().SetLayer(layers::kCharacters);
        Object().AddComponent<CapsuleCollider>([](CapsuleCollider& body) {
            body.SetRadius(0.3f);
            body.SetHeight(1.5f);
        });
    }
};

}  // namespace game
