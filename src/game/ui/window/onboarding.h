#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

// Something the player has to be shown before a level begins: a new hero, an offer, a place that has opened.
class IOnboarding : public Tracked {
public:
    virtual bool CanShow() = 0;  // whether it is due now
    virtual void Show() = 0;     // opens its window
    // Calls `completed` when the player has seen it. There is only one callback at a time.
    virtual void SubscribeCompleted(std::function<void()> completed) = 0;
    virtual void UnsubscribeCompleted() = 0;
};

using Onboardings = std::vector<std::unique_ptr<IOnboarding>>;

}  // namespace game
