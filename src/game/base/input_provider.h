#pragma once
#include "engine/core/event.h"
#include "game/base/shared_values.h"
#include "game/base/singletons.h"

namespace game {

// Tells when the player starts and stops steering the hero. Sits on the persistent object.
class GameInputProvider final : public SingletonMono<GameInputProvider> {
public:
    Vector2Reference inputMovement = SharedValues::stickDirection;

    Event<> EventInputMoveBegin, EventInputMoveEnd;

    void OnFrame() override;

private:
    enum class InputState { NoInput, InputMoveBegin };
    InputState inputState_ = InputState::NoInput;
};

}  // namespace game
