#pragma once
#include <functional>

#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// A unit that can walk into the exit: the hero, and hostages who follow him. The exit calls the three actions
// on the way; code that wants to be called, too, appends to one.
class IEnterEndNode {
public:
    using Action = std::function<void()>;
    Action EventEntered;         // the unit stands at its place inside
    Action EventRotatedOutside;  // before that: it has turned to its place, and takes the last steps
    Action EventRotatedInside;   // after that: it has turned to the front

    virtual SceneObject& Transform() const = 0;
    virtual void SetAnimationRunSpeed(float speed) = 0;  // 0 stands, 1 runs
    virtual void Disappear() = 0;

    static void Append(Action& action, Action next) {
        action = [first = std::move(action), next = std::move(next)] {
            if (first) first();
            next();
        };
    }
    static void Raise(const Action& action) {
        if (action) action();
    }

protected:
    ~IEnterEndNode() = default;
};

}  // namespace game
