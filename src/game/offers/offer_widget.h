#pragma once
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// Shows an offer in the main menu or the shop, as long as the offer runs.
class UIOfferWidgetBase : public Component {
public:
    // An offer has begun or ended, so windows that show offers have to be built anew.
    static inline Event<> EventOffersChanged;

    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual bool IsExist() const = 0;
};

}  // namespace game
