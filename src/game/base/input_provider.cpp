#include "game/base/input_provider.h"

namespace game {
namespace {
constexpr float kLeastMovement = 0.01f;  // fraction of a full push; up to this the stick counts as still
}

void GameInputProvider::OnFrame() {
    const bool moves = glm::length(inputMovement.Value()) > kLeastMovement;
    if (moves == (inputState_ == InputState::InputMoveBegin)) return;
    (moves ? EventInputMoveBegin : EventInputMoveEnd)();
    inputState_ = moves ? InputState::InputMoveBegin : InputState::NoInput;
}

}  // namespace game
