#pragma once
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// A button of the main menu that is there as long as its offer is.
class UIOfferWidgetBase : public Component {
public:
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual bool IsExist() const = 0;
};

}  // namespace game
