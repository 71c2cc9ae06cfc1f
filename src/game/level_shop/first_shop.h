#pragma once
#include <vector>

#include "game/level_shop/proposal_slot_data.h"

namespace game {

class ItemsCollection2;
struct ShopSettings;

// Puts the publisher's wishes for the first shop over what its generator made. What cannot be is left as it
// was: an item that does not exist, a way to pay that there is none of, a price below nothing.
std::vector<ProposalSlotData> OverrideSlotData(const ShopSettings& settings, const ItemsCollection2& items,
                                               std::vector<ProposalSlotData> slots);

}  // namespace game
