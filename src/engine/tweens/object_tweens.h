#pragma once
#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"

// Tweens of a scene object's place. The object is their target. Angles are in degrees, times in seconds.
namespace engine::tween {

enum class Axis { X, Y, Z };

Tween Move(SceneObject& object, Vec3 to, float seconds);  // in the world
Tween Move(SceneObject& object, Axis axis, float to, float seconds);
Tween MoveLocal(SceneObject& object, Vec3 to, float seconds);
Tween MoveLocal(SceneObject& object, Axis axis, float to, float seconds);
Tween MoveLocalBy(SceneObject& object, Vec3 by, float seconds);

// To Euler angles, the shortest way round.
Tween Rotate(SceneObject& object, Vec3 euler, float seconds);
Tween RotateLocal(SceneObject& object, Vec3 euler, float seconds);
Tween RotateYaw(SceneObject& object, float yaw, float seconds);  // in the world, about the up axis
// Turns the object about its own axes by these degrees, which may be more than a full turn.
Tween Spin(SceneObject& object, Vec3 degrees, float seconds);

Tween Scale(SceneObject& object, Vec3 to, float seconds);
Tween Scale(SceneObject& object, float to, float seconds);
Tween Scale(SceneObject& object, Axis axis, float to, float seconds);

// Along a curve through the points, at even speed but for the ease.
Tween MoveAlong(SceneObject& object, std::vector<Vec3> points, float seconds, bool closed = false);

// The object is knocked away or shaken, and swings back to where it was: see Punch and Shake in swings.h.
Tween PunchPosition(SceneObject& object, Vec3 punch, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(SceneObject& object, Vec3 punch, float seconds, int vibrato = 10, float elasticity = 1);
Tween ShakePosition(SceneObject& object, float seconds, Vec3 strength, int vibrato = 10,
                    float randomness = 90);
Tween ShakeRotation(SceneObject& object, float seconds, Vec3 strength, int vibrato = 10,
                    float randomness = 90);

}  // namespace engine::tween
