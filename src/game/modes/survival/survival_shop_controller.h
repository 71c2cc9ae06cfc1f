#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

class UIProposalScreen;

// The survival mode's shop uses the same screen as other levels' shops, without money and without a button to
// skip it.
using UISurvivalShop = UIProposalScreen;

// Offers three perks whenever the hero has reached a new level in the survival mode. The last level of a perk
// costs an advert. The shop closes when the player has chosen one.
class SurvivalShopController final : public SingletonMono<SurvivalShopController> {
public:
    static inline Event<> Closed;

    void ShowScreen();

    void OnEnabled() override;

private:
    enum class State { Closed, Open, Advert, Taken };

    static bool NeedsAdvert(const ProposalSlotData& slot);
    bool HasFreeSlot() const;
    void OnSlotPressed(int index);
    void WatchAdvertFor(int index);
    void FlyInItem(int index);
    void HideScreen();

    std::vector<ProposalSlotData> slotsData_;
    State state_ = State::Closed;
};

}  // namespace game
