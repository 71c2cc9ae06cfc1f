#pragma once
#include <string>

#include "engine/core/event.h"

namespace engine {
class SceneObject;
}

namespace game {

// The boss of a level, as his fight is led.
class IBossable {
public:
    virtual const std::string& GetId() const = 0;
    virtual engine::SceneObject& GetTransform() const = 0;
    virtual void StartFight() = 0;
    virtual void ActivateArrow(bool active) = 0;  // the sign that points at him
    virtual void LookAtPlayer(bool look) = 0;     // he does nothing else

    // What a boss has left and had at the beginning: for the bar that shows it.
    static inline engine::Event<float, float> EventHealthChanged;

protected:
    ~IBossable() = default;
    static void TurnToHero(engine::SceneObject& boss, float delta);
};

}  // namespace game
