#pragma once
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

class UIProposalScreen;

// The shop of the waves is the level's own screen, without money and without a way past it.
using UISurvivalShop = UIProposalScreen;

// Offers three perks whenever the hero has reached a new level in the waves. The last step of a perk is paid
// for with an advert. One pick closes the shop.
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
