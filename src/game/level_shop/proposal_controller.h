#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

struct ShopSettings;

// The shop with which some levels begin, and which is all that a shop level has. When it closes, play starts,
// or the shop level is over.
class ProposalController final : public SingletonMono<ProposalController> {
public:
    static inline Event<const std::vector<ProposalSlotData>&, const std::string&, ProposalType> Opened;
    static inline Event<> Closed;

    static void ShowScreen();  // without an instance, it only raises Closed

    void OnEnabled() override;
    void OnStarted() override;

private:
    void Open();
    void FollowWishes(ShopSettings wishes);  // applies the publisher's settings for the first shop
    std::string Note() const;                // a line under the title, or nothing
    void HideScreen();

    void OnContinuePressed();
    void OnSlotPressed(int index);
    void OnMoreMoneyPressed();
    void TakeSlot(int index);
    bool TakesOne() const { return onlyOneItem_ || !withContinue_; }
    bool IsLastTake() const { return TakesOne() || availableItems_ <= 0; }

    std::vector<ProposalSlotData> items_;
    std::vector<int> moneyInShop_;  // amounts that are offered for adverts, one after the other
    int moneyClicked_ = 0;
    int availableItems_ = 0;
    bool onlyOneItem_ = false;
    bool withContinue_ = true;
    bool screenShowing_ = false;
};

}  // namespace game
