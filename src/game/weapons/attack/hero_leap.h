#pragma once
#include <optional>

#include "engine/animation/curve.h"
#include "engine/core/ref.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace engine {
class SceneObject;
struct Template;
}  // namespace engine

namespace game {

class EnemyFSM;

// Finds a free place for a hero who leaps or teleports, so that he does not end in a wall.
struct StandingPlace {
    static bool HasNoWallIntersections(Vec3 position);
    // Returns the first free place of those that lie `shift` metres beside the position; the position itself
    // when none is free.
    static Vec3 FixInWallPosition(Vec3 position, Vec3 cameFrom, float shift);
};

// The course of a leap. The time of the curves runs from 0 to 1 in flyTime.
struct LeapCurves {
    Curve speed = Curve::EaseInOut(0, 0, 1, 1);                 // fraction of the way that is covered
    Curve height = Curve::Smooth({{0, 0}, {0.5f, 1}, {1, 0}});  // fraction of heightMax
    float heightMax = 2;                                        // metres
    float flyTime = 0.4f;                                       // seconds
};

// Lets the hero leap at a target and land on it. In the air the player does not steer him.
class WeaponJumpAttackElementUtil {
public:
    WeaponJumpAttackElementUtil(float hitImpulse, float enemyHitDamage)
        : hitImpulse_(hitImpulse), enemyHitDamage_(enemyHitDamage) {}

    // Turns the hero to the place and returns the vector from him to it.
    Vec3 PrepareJump(Vec3 targetPos, const Template* jumpEffect, bool parentEffectToPlayer,
                     float effectDuration);
    // The leap breaks off when the hero dies or play ends. Then he is set down where there is room.
    Routine JumpRoutine(Vec3 targetOffset, const LeapCurves& curves);
    bool Landed() const { return landed_; }  // the leap was not broken off, and play goes on
    // Lets the player steer the hero again, and opens what would shut him in.
    void PrepareLand(const Template* landEffect, Vec3 landPosition, float effectDuration);

    static SceneObject* CreateEffect(const Template* effect, Vec3 position, float duration,
                                     SceneObject* parent = nullptr);
    static Vec3 CalculateEnemyHitDirection(const EnemyFSM& enemy);
    void HitEnemy(EnemyFSM& enemy, Vec3 targetPos, Vec3 direction, Vec3 impulseDirection) const;

private:
    float hitImpulse_;
    float enemyHitDamage_;
    std::optional<float> playerStartYPos_;  // the floor's height at the hero's first leap
    bool landed_ = false;
};

}  // namespace game
