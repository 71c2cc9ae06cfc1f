#pragma once
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// What shows an offer in the main menu or the shop, as long as there is one.
class UIOfferWidgetBase : public Component {
public:
    // One came or went: who shows offers has to be built anew.
    static inline Event<> EventOffersChanged;

    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual bool IsExist() const = 0;
};

}  // namespace game
