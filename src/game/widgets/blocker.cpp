#include "game/widgets/blocker.h"

#include "engine/scene/scene_object.h"

namespace game {

void UIBlocker::Show() {
    ++turn_;
    instance->Object().SetActive(true);
}
void UIBlocker::Hide() { instance->Object().SetActive(false); }
bool UIBlocker::IsBlocking() { return instance && instance->Object().ActiveSelf(); }

UIBlocker::Hold::Hold() {
    Show();
    turn_ = UIBlocker::turn_;
}

void UIBlocker::Hold::Release() {
    if (std::exchange(turn_, 0) == UIBlocker::turn_ && instance) Hide();
}

}  // namespace game
