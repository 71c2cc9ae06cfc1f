#pragma once
#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

// The routines that present a reward's item, known by component and method like the handlers of an event.
class PresentationList {
public:
    template <auto Method>
    void Add(engine::detail::OwnerOf<Method>* owner) {
        Push({owner, &Call<Method>});
    }
    template <auto Method>
    void Remove(engine::detail::OwnerOf<Method>* owner) {
        RemoveLast(owner, &Call<Method>);
    }

    // Plays the routines one after the other; those added meanwhile are left out.
    Routine Play(RewardItem item, Vec3 rewardInitialPosition, CurrencyFlight flight) const;

private:
    using Start = Routine (*)(Component&, RewardItem, Vec3, CurrencyFlight);
    struct Presentation {
        Ref<Component> owner;
        Start start;
    };
    // A routine of its own, so that even a method that throws before it returns its Routine ends only this
    // presentation.
    template <auto Method>
    static Routine Call(Component& owner, RewardItem item, Vec3 position, CurrencyFlight flight) {
        co_await (static_cast<engine::detail::OwnerOf<Method>&>(owner).*Method)(item, position, flight);
    }
    void Push(Presentation presentation);
    void RemoveLast(const Component* owner, Start start);

    std::vector<Presentation> presentations_;
};

}  // namespace game
