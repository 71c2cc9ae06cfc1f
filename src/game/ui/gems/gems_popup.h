#pragma once
#include <functional>

#include "game/ui/window/popup.h"

namespace game {

// Says that something costs more gems than the player has, and leads to the shop. It closes when he comes
// back from the shop, so a routine that waits for the popup goes on after his visit:
//
//     co_await UISystem::SingleShowRoutine<UIGemsPopup>();
class UIGemsPopup final : public UIPopup {
public:
    // Opens the shop over whatever there is, and ends when the player has left it.
    static inline std::function<Routine()> visitShop;

    Ref<UIButton> shopButton;

    void Init() override;
    void Build() override;
    Routine HideAnimation() override;

private:
    void GoToShop();
    Routine VisitShop();

    bool isInShop_ = false;
};

}  // namespace game
