#include "game/base/input_provider.h"

namespace game {
namespace {
constexpr float kLeastMovement = 0.01f;  // of the stick's way; up to this it counts as still
}

void GameInputProvider::OnFrame() {
    const bool moves = glm::length(inputMovement.Value()) > kLeastMovement;
    if (moves == (inputState_ == InputState::InputMoveBegin)) return;
    (moves ? EventInputMoveBegin : EventInputMoveEnd)();
    inputState_ = moves ? InputState::InputMoveBegin : InputState::NoInput;
}

}  // namespace game
