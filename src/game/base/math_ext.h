#pragma once
#include <cmath>
#include "game/base/game.h"

namespace game {

// --- one coordinate of a vector
inline Vec3 SetX(Vec3 v, float x) { return {x, v.y, v.z}; }
inline Vec3 SetY(Vec3 v, float y) { return {v.x, y, v.z}; }
inline Vec3 SetZ(Vec3 v, float z) { return {v.x, v.y, z}; }
inline Vec3 IncY(Vec3 v, float by) { return {v.x, v.y + by, v.z}; }
inline Vec3 MultZ(Vec3 v, float by) { return {v.x, v.y, v.z * by}; }
inline Vec2 SetX(Vec2 v, float x) { return {x, v.y}; }
inline Vec2 SetY(Vec2 v, float y) { return {v.x, y}; }

// --- flat vectors; positive angles turn counter-clockwise
inline Vec2 ToXZ(Vec3 v) { return {v.x, v.z}; }
Vec2 AngleVec(float degrees, float scale = 1);
Vec2 RotateVector(Vec2 v, float degrees);
inline Vec2 Ortho(Vec2 v) { return {-v.y, v.x}; }

// Whether a point lies in a view cone: `relativePoint` is seen from the cone's tip, `angle` is its full
// opening angle. Heights are ignored.
bool InConeXZ(Vec3 relativePoint, float distance, float angle, Vec3 forward);

// The yaw of an object that faces along `way`, a direction on the ground.
inline float YawAlong(Vec2 way) { return 90 - Degrees(std::atan2(way.y, way.x)); }

// --- angles in degrees; what is not finite stays as it is
float To180Deg(float angle);  // to (-180, 180], give or take a hundredth
float To360Deg(float angle);  // to [0, 360]

// --- numbers
inline int Whole(float f) { return static_cast<int>(f); }  // towards zero
inline float Fraction(float f) { return f - static_cast<float>(Whole(f)); }
// Waves with a period of 2 / frequency seconds.
float WaveSin(float time, float average, float amplitude, float frequency);
float WaveCos(float time, float average, float amplitude, float frequency);

// Rounds down to a number that looks tidy as a price or a reward.
int BeautifyNumber(int number);

}  // namespace game
