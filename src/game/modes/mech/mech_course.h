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

// The start of the course on which the mech shoots: the place where it breaks out into the open.
class MechShootingStart final : public Component {
public:
    Ref<PropsScript> startProp;  // blocks the way out
    Ref<BoxCollider> startPropCollider;
    Ref<Rigidbody> startPropRb;
    // The course begins at this object and runs along its forward axis; the player drags the mech along its
    // right axis.
    Ref<SceneObject> startAnchor;

    bool IsStartPropBroken() const;
    void SetStartPropBreakable(bool isBreakable);
    void BreakStartProp(Vec3 position);
    // The pieces fly ahead of the mech and to both sides.
    void ThrowStartPropParts(const BrokenParts& parts) const;
    BrokenParts StartPropBrokenParts() const;
    // Tests the ray against startProp only.
    bool RaycastStartProp(Vec3 origin, Vec3 direction, float maxDistance, Vec3& hitPoint) const;

    // How far a place lies to the right of the middle, in metres.
    float Aside(Vec3 position) const;
    Vec3 WithAside(Vec3 position, float aside) const;
};

// Where the course ends.
class MechShootingFinish final : public Component {
public:
    Ref<SceneObject> finishAnchor;  // its forward axis is the normal of the finish line
    Ref<SceneObject> exitEntrance;  // where the mech walks first after the finish
    Ref<SceneObject> exitAnchor;    // where it walks from exitEntrance

    bool IsFinishPassed(Vec3 position) const;
};

// Makes the hero walk off the course after the finish, together with the mech.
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
