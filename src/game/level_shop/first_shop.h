#pragma once
#include <vector>

#include "game/level_shop/proposal_slot_data.h"

namespace game {

class ItemsCollection2;
struct ShopSettings;

// Lets the publisher's settings override the items that the first shop's generator chose. An unknown item or
// way to pay is ignored; a price below 0 becomes 0.
std::vector<ProposalSlotData> OverrideSlotData(const ShopSettings& settings, const ItemsCollection2& items,
                                               std::vector<ProposalSlotData> slots);

}  // namespace game
