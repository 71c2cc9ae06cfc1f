#pragma once
#include "engine/physics/collider.h"
#include "engine/physics/layers.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/units_manager.h"

namespace game {

// Somebody who stands where a test puts him, and counts the hits that he takes. His role decides who attacks
// him.
class Bystander final : public Component, public Unit {
public:
    UnitRole role = UnitRole::Hostage;
    int hits = 0;
    Hit last;

    static Bystander& Add(SceneObject& object, Vec3 place, UnitRole role = UnitRole::Hostage) {
        object.SetLayer(layers::kLivingBodies);
        object.SetPosition(place);
        object.AddComponent<CapsuleCollider>([](CapsuleCollider& capsule) {
            capsule.SetRadius(0.3f);
            capsule.SetHeight(1.5f);
            capsule.SetCenter({0, 0.75f, 0});
        });
        Bystander& made = object.AddComponent<Bystander>([=](Bystander& unit) { unit.role = role; });
        UnitsManager::instance->AddUnit(made);
        return made;
    }

    Vec3 Position() const override { return Object().Position(); }
    UnitRole Role() const override { return role; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit& hit) override {
        ++hits;
        last = hit;
    }
};

}  // namespace game
