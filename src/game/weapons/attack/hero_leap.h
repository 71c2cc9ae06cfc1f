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

// Whoever comes to a place by other ways than walking must not end in a wall.
struct StandingPlace {
    static bool HasNoWallIntersections(Vec3 position);
    // The first free one of the place and those a little beside it; the place itself when there is none.
    static Vec3 FixInWallPosition(Vec3 position, Vec3 cameFrom, float shift);
};

// The course of a leap, in parts of its time.
struct LeapCurves {
    Curve speed = Curve::EaseInOut(0, 0, 1, 1);                 // part of the way
    Curve height = Curve::Smooth({{0, 0}, {0.5f, 1}, {1, 0}});  // part of the highest point
    float heightMax = 2;                                        // units
    float flyTime = 0.4f;                                       // seconds
};

// The hero leaps at somebody and lands on him. In the air nobody steers him.
class WeaponJumpAttackElementUtil {
public:
    WeaponJumpAttackElementUtil(float hitImpulse, float enemyHitDamage)
        : hitImpulse_(hitImpulse), enemyHitDamage_(enemyHitDamage) {}

    // Turns him to the place and tells the way there.
    Vec3 PrepareJump(Vec3 targetPos, const Template* jumpEffect, bool parentEffectToPlayer,
                     float effectDuration);
    // Breaks off when he dies or play ends: then he stands where there is room.
    Routine JumpRoutine(Vec3 targetOffset, const LeapCurves& curves);
    bool Landed() const { return landed_; }  // and may strike: play goes on
    // Gives him back to the player, and opens what would shut him in.
    void PrepareLand(const Template* landEffect, Vec3 landPosition, float effectDuration);

    static SceneObject* CreateEffect(const Template* effect, Vec3 position, float duration,
                                     SceneObject* parent = nullptr);
    static Vec3 CalculateEnemyHitDirection(const EnemyFSM& enemy);
    void HitEnemy(EnemyFSM& enemy, Vec3 targetPos, Vec3 direction, Vec3 impulseDirection) const;

private:
    float hitImpulse_;
    float enemyHitDamage_;
    std::optional<float> playerStartYPos_;  // the floor of his first leap
    bool landed_ = false;
};

}  // namespace game
