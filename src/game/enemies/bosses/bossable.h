#pragma once
#include <string>

#include "engine/core/event.h"

namespace engine {
class SceneObject;
}

namespace game {

// What the code that leads a boss fight needs of the level's boss.
class IBossable {
public:
    virtual const std::string& GetId() const = 0;
    virtual engine::SceneObject& GetTransform() const = 0;
    virtual void StartFight() = 0;
    virtual void ActivateArrow(bool active) = 0;  // the sign that points at the boss
    virtual void LookAtPlayer(bool look) = 0;     // meanwhile the boss does nothing else

    // The boss's health and its maximum, for his health bar.
    static inline engine::Event<float, float> EventHealthChanged;

protected:
    ~IBossable() = default;
    static void TurnToHero(engine::SceneObject& boss, float delta);
};

}  // namespace game
