#include "game/economy/rewards/presentation_list.h"

namespace game {

Routine PresentationList::Play(RewardItem item, Vec3 rewardInitialPosition, CurrencyFlight flight) const {
    const std::vector<Presentation> presentations = presentations_;
    for (const Presentation& presentation : presentations)
        if (Component* owner = presentation.owner.Get())
            co_await presentation.start(*owner, item, rewardInitialPosition, flight);
}

void PresentationList::Push(Presentation presentation) {
    std::erase_if(presentations_, [](const Presentation& p) { return !p.owner; });
    presentations_.push_back(std::move(presentation));
}

void PresentationList::RemoveLast(const Component* owner, Start start) {
    for (size_t i = presentations_.size(); i-- > 0;) {
        if (presentations_[i].owner.Get() != owner || presentations_[i].start != start) continue;
        presentations_.erase(presentations_.begin() + static_cast<std::ptrdiff_t>(i));
        return;
    }
}

}  // namespace game
