#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/core/units/targets.h"

namespace game {

class Mech;
class MechShootingStart;
struct MechHijackConfig;

struct MechHit {
    Component* Source = nullptr;
    float Damage = 0;
    Vec3 Impulse{0};
};

// Makes the mech a target for its enemies, once the hero sits inside.
class MechTarget final : public Component, public Unit {
public:
    static MechTarget& AddTo(Mech& mech, const MechHijackConfig& config, const MechShootingStart& start);

    Event<const MechHit&> EventHit;
    bool IsDead = false;

    Vec3 Position() const override;
    Vec3 Velocity() const override;  // along the course
    UnitRole Role() const override { return UnitRole::Player; }
    bool IsTargetable() const override { return !IsDead; }
    SceneObject& HitBone() const override { return *hitBone_; }
    void TakeHit(const Hit& hit) override { EventHit({hit.source, hit.damage, hit.impulse}); }

private:
    const MechHijackConfig* config_ = nullptr;
    Ref<const MechShootingStart> shootingStart_;
    Ref<SceneObject> hitBone_;
};

}  // namespace game
