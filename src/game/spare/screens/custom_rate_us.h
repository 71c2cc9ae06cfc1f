#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// The game's own panel that asks for a rating in the store. Whoever builds it connects its buttons to RateUs
// and NoRate.
class UICustomRateUs final : public Component {
public:
    std::string storeLink;  // the game's page

    void ShowRatePopup();  // remembers for good that it was shown
    void RateUs();
    void NoRate() { Fade(); }
    void Appear();
    void Fade();

    static bool isRateShown();
    static void SetRateShown(bool shown);
};

}  // namespace game
