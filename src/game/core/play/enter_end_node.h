#pragma once
#include <functional>

#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

// A unit that can walk into the exit: the hero, and hostages who follow him. The exit calls the three actions
// on the way; whoever wants to hear of one adds to it.
class IEnterEndNode {
public:
    using Action = std::function<void()>;
    Action EventEntered;         // stands inside
    Action EventRotatedOutside;  // turned to its place, the last steps begin
    Action EventRotatedInside;   // turned to the front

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
