#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/core/units/breakables_util.h"

namespace engine {
class BoxCollider;
class Rigidbody;
}  // namespace engine

namespace game {

class Character;
class PropsScript;
struct MechHijackConfig;

// Where the mech breaks out into the open.
class MechShootingStart final : public Component {
public:
    Ref<PropsScript> startProp;  // closes the way out
    Ref<BoxCollider> startPropCollider;
    Ref<Rigidbody> startPropRb;
    // The course begins here and runs along its forward; the mech is dragged along its right.
    Ref<SceneObject> startAnchor;

    bool IsStartPropBroken() const;
    void SetStartPropBreakable(bool isBreakable);
    void BreakStartProp(Vec3 position);
    // The pieces fly ahead of the mech and to both sides.
    void ThrowStartPropParts(const BrokenParts& parts) const;
    BrokenParts StartPropBrokenParts() const;
    // Tests the ray against the prop alone.
    bool RaycastStartProp(Vec3 origin, Vec3 direction, float maxDistance, Vec3& hitPoint) const;

    // How far a place lies to the right of the middle, in metres.
    float Aside(Vec3 position) const;
    Vec3 WithAside(Vec3 position, float aside) const;
};

// Where the course ends.
class MechShootingFinish final : public Component {
public:
    Ref<SceneObject> finishAnchor;  // its forward is the line's normal
    Ref<SceneObject> exitEntrance;  // where the mech walks then,
    Ref<SceneObject> exitAnchor;    // and where from there

    bool IsFinishPassed(Vec3 position) const;
};

// The hero walks off the course, and the mech with him.
class MechShootingExit {
public:
    MechShootingExit(Character& player, const MechHijackConfig& config, MechShootingFinish& finish)
        : player_(player), config_(config), finish_(finish) {}

    Routine RunRoutine();

private:
    Tween WalkTo(Vec3 place);

    Character& player_;
    const MechHijackConfig& config_;
    MechShootingFinish& finish_;
};

}  // namespace game
