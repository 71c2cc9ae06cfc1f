#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// A number that changes evenly or as a wave: once, back and forth, again and again, or without end.
class FloatGenerator {
public:
    enum class ChangeType { Linear = 0, Wave = 1 };
    enum class CycleType { Once = 0, PingPong = 1, Repeat = 2, Unbound = 3 };

    // With `relative` the range is `amplitude` wide, around the value that Init gets.
    bool relative = false;
    ChangeType changeType = ChangeType::Linear;
    CycleType cycleType = CycleType::Repeat;
    float amplitude = 1;
    float startPoint = 0, endPoint = 1;
    float duration = 1;  // seconds of a run or a whole wave

    void Init(float current);
    void Advance(float delta);
    float Number() const { return number_; }

private:
    void Turn();

    float number_ = 0;
    float first_ = 0;      // the value that Init got
    float waveTimer_ = 0;  // seconds
    float direction_ = 1;  // -1 on the way back, 0 at rest
};

// Which coordinate, angle or scale of an object gets the number.
struct FloatPlacer {
    enum class Place { Position = 0, Angle = 1, Scale = 2 };  // angles in degrees
    enum class Axis { X = 0, Y = 1, Z = 2, All = 3 };

    Place place = Place::Position;
    Axis axis = Axis::X;
    bool global = false;  // in world space, where the scale is only read

    float GetNumber(const SceneObject& object) const;
    void Apply(SceneObject& object, float number) const;
    Vec3 GetVector(const SceneObject& object) const;
    void SetVector(SceneObject& object, Vec3 vector) const;
};

// Moves, turns or scales its object without an animation clip.
class SimpleAnimation final : public Component {
public:
    struct Element {
        FloatGenerator generator;
        FloatPlacer placer;
    };
    float delay = 0;  // seconds
    std::vector<Element> elements;

    void OnStarted() override;
    void OnFrame() override;

private:
    float delayTimer_ = 0;
};

}  // namespace game
