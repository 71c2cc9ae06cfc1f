#pragma once
#include "game/screens/upcoming_window.h"
#include "game/widgets/special_offer_button.h"

namespace game {

// A hero for a limited time. There is no such offer yet.
struct LimitedHeroOfferController {
    static bool CanShow() { return false; }
    static void GiveOffer() {}
    static UISpecialOfferButton::Model GetButtonModel() { return {}; }
};

class UILimitedHeroOfferPopup final : public UpcomingWindow {
public:
    static inline Event<> Closed;
    bool IsPopup() const override { return true; }
};

}  // namespace game
