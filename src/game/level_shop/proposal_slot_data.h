#pragma once
#include <vector>

namespace game {

class PlayerItem;

// How one thing in the level's shop is paid for. With WatchAd the player just claims it, without an advert.
enum class PurchaseModel { Free = 0, Money = 1, WatchAd = 2, FixedPrice = 3, SurvivalMode = 4 };

enum class ProposalType { CoreShop = 0, SurvivalPerk = 1 };

// One of the things that the shop offers.
struct ProposalSlotData {
    PurchaseModel model = PurchaseModel::Free;
    PlayerItem* item = nullptr;
    std::vector<PlayerItem*> alternativeItems;  // these roll past before `item` stands still
    int price = 0;                              // money
};

}  // namespace game
