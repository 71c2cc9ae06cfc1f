#include "engine/tweens/object_tweens.h"

#include "engine/tweens/curve_path.h"
#include "engine/tweens/swings.h"

namespace engine::tween {
namespace {
// Wrap a getter and a setter of SceneObject for tween::To and its like.
auto Getter(SceneObject& object, auto get) {
    return [&object, get] { return (object.*get)(); };
}
auto Setter(SceneObject& object, auto set) {
    return [&object, set](const auto& value) { (object.*set)(value); };
}

Tween Towards(SceneObject& object, auto get, auto set, auto to, float seconds) {
    return To(&object, Getter(object, get), Setter(object, set), to, seconds);
}

// Changes one axis alone, so that other tweens may change the other two meanwhile.
Tween Towards(SceneObject& object, Vec3 (SceneObject::*get)() const, void (SceneObject::*set)(Vec3),
              Axis axis, float to, float seconds) {
    const int index = static_cast<int>(axis);
    return To(
        &object, [&object, get, index] { return (object.*get)()[index]; },
        [&object, get, set, index](float value) {
            Vec3 whole = (object.*get)();
            whole[index] = value;
            (object.*set)(whole);
        },
        to, seconds);
}

constexpr auto kSetScale = static_cast<void (SceneObject::*)(Vec3)>(&SceneObject::SetLocalScale);

struct SpinMotion {
    SceneObject& object;
    Vec3 degrees;
    Quat from{1, 0, 0, 0};
    void Begin() { from = object.LocalRotation(); }
    void Show(float part) { object.SetLocalRotation(from * FromEuler(degrees * part)); }
};

struct YawMotion {
    SceneObject& object;
    float yaw;
    Vec3 from{0};
    void Begin() { from = ToEuler(object.Rotation()); }
    void Show(float part) {
        object.SetRotation(FromEuler({from.x, from.y + DeltaAngle(from.y, yaw) * part, from.z}));
    }
};

// Shakes the rotation: the offsets are Euler angles, added to the rotation that the object had.
struct TurnShake {
    SceneObject& object;
    std::vector<Vec3> offsets;
    Quat rest{1, 0, 0, 0};
    void Begin() { rest = object.LocalRotation(); }
    void Show(float part) { object.SetLocalRotation(rest * FromEuler(detail::ShakeOffset(offsets, part))); }
};
}  // namespace

Tween Move(SceneObject& object, Vec3 to, float seconds) {
    return Towards(object, &SceneObject::Position, &SceneObject::SetPosition, to, seconds);
}
Tween Move(SceneObject& object, Axis axis, float to, float seconds) {
    return Towards(object, &SceneObject::Position, &SceneObject::SetPosition, axis, to, seconds);
}
Tween MoveLocal(SceneObject& object, Vec3 to, float seconds) {
    return Towards(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, to, seconds);
}
Tween MoveLocal(SceneObject& object, Axis axis, float to, float seconds) {
    return Towards(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, axis, to, seconds);
}
Tween MoveLocalBy(SceneObject& object, Vec3 by, float seconds) {
    return By(&object, Getter(object, &SceneObject::LocalPosition),
              Setter(object, &SceneObject::SetLocalPosition), by, seconds);
}

Tween Rotate(SceneObject& object, Vec3 euler, float seconds) {
    return Towards(object, &SceneObject::Rotation, &SceneObject::SetRotation, FromEuler(euler), seconds);
}
Tween RotateLocal(SceneObject& object, Vec3 euler, float seconds) {
    return Towards(object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, FromEuler(euler),
                   seconds);
}
Tween RotateYaw(SceneObject& object, float yaw, float seconds) {
    return Run(&object, seconds, YawMotion{object, yaw});
}
Tween Spin(SceneObject& object, Vec3 degrees, float seconds) {
    return Run(&object, seconds, SpinMotion{object, degrees});
}

Tween Scale(SceneObject& object, Vec3 to, float seconds) {
    return Towards(object, &SceneObject::LocalScale, kSetScale, to, seconds);
}
Tween Scale(SceneObject& object, float to, float seconds) { return Scale(object, Vec3(to), seconds); }
Tween Scale(SceneObject& object, Axis axis, float to, float seconds) {
    return Towards(object, &SceneObject::LocalScale, kSetScale, axis, to, seconds);
}

Tween MoveAlong(SceneObject& object, std::vector<Vec3> points, float seconds, bool closed) {
    return Value(&object, 0, 1, seconds, [&object, path = CurvePath(std::move(points), closed)](float part) {
        object.SetPosition(path.At(part));
    });
}

Tween PunchPosition(SceneObject& object, Vec3 punch, float seconds, int vibrato, float elasticity) {
    return Punch(&object, Getter(object, &SceneObject::LocalPosition),
                 Setter(object, &SceneObject::SetLocalPosition), punch, seconds, vibrato, elasticity);
}
Tween PunchScale(SceneObject& object, Vec3 punch, float seconds, int vibrato, float elasticity) {
    return Punch(&object, Getter(object, &SceneObject::LocalScale), Setter(object, kSetScale), punch, seconds,
                 vibrato, elasticity);
}
Tween ShakePosition(SceneObject& object, float seconds, Vec3 strength, int vibrato, float randomness) {
    return Shake(&object, Getter(object, &SceneObject::LocalPosition),
                 Setter(object, &SceneObject::SetLocalPosition), seconds, strength, vibrato, randomness);
}
Tween ShakeRotation(SceneObject& object, float seconds, Vec3 strength, int vibrato, float randomness) {
    return Run(&object, seconds,
               TurnShake{object,
                         detail::ShakeOffsets(detail::SwingCount(seconds, vibrato), strength, randomness)})
        .SetEase(Ease::Linear);
}

}  // namespace engine::tween
