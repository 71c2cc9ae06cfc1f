#include "game/spare/parts/simple_animation.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"

namespace game {

void FloatGenerator::Init(float current) {
    if (relative) {
        startPoint = current - amplitude / 2;
        endPoint = current + amplitude / 2;
    }
    first_ = current;
    direction_ = 1;
    waveTimer_ = 0;
    if (changeType == ChangeType::Linear) number_ = startPoint;
}

void FloatGenerator::Turn() {
    const bool beyond = number_ > endPoint;
    switch (cycleType) {
        case CycleType::Once:
            if (!beyond) return;
            number_ = endPoint;
            direction_ = 0;
            return;
        case CycleType::PingPong:
            if (beyond) direction_ = -1;
            if (number_ < startPoint) direction_ = 1;
            return;
        case CycleType::Repeat:
            if (beyond) Init(first_);
            return;
        case CycleType::Unbound:
            return;
    }
    throw OutOfRangeError("cycleType");
}

void FloatGenerator::Advance(float delta) {
    Turn();
    if (direction_ == 0) return;
    switch (changeType) {
        case ChangeType::Linear:
            number_ += (endPoint - startPoint) / duration * delta * direction_;
            return;
        case ChangeType::Wave:
            waveTimer_ += delta * direction_;
            number_ =
                WaveSin(waveTimer_, (endPoint + startPoint) / 2, (endPoint - startPoint) / 2, 2 / duration);
            return;
    }
    throw OutOfRangeError("changeType");
}

Vec3 FloatPlacer::GetVector(const SceneObject& object) const {
    switch (place) {
        case Place::Position:
            return global ? object.Position() : object.LocalPosition();
        case Place::Angle:
            return ToEuler(global ? object.Rotation() : object.LocalRotation());
        case Place::Scale:
            return global ? object.WorldScale() : object.LocalScale();
    }
    throw OutOfRangeError("place");
}

void FloatPlacer::SetVector(SceneObject& object, Vec3 vector) const {
    switch (place) {
        case Place::Position:
            return global ? object.SetPosition(vector) : object.SetLocalPosition(vector);
        case Place::Angle:
            return global ? object.SetRotation(FromEuler(vector))
                          : object.SetLocalRotation(FromEuler(vector));
        case Place::Scale:
            if (!global) object.SetLocalScale(vector);
            return;
    }
    throw OutOfRangeError("place");
}

float FloatPlacer::GetNumber(const SceneObject& object) const {
    return GetVector(object)[axis == Axis::All ? 0 : static_cast<int>(axis)];
}

void FloatPlacer::Apply(SceneObject& object, float number) const {
    Vec3 vector = GetVector(object);
    if (axis == Axis::All) {
        vector = Vec3(number);
    } else {
        vector[static_cast<int>(axis)] = number;
    }
    SetVector(object, vector);
}

void SimpleAnimation::OnStarted() {
    for (Element& element : elements) {
        element.generator.Init(element.placer.GetNumber(Object()));
        element.placer.Apply(Object(), element.generator.Number());
    }
}

void SimpleAnimation::OnFrame() {
    delayTimer_ += Time::Delta();
    if (delayTimer_ <= delay) return;
    for (Element& element : elements) {
        element.generator.Advance(Time::Delta());
        element.placer.Apply(Object(), element.generator.Number());
    }
}

}  // namespace game
