#pragma once
#include "game/base/singletons.h"
#include "game/core/types/reward.h"
#include "game/screens/chests/chest_model.h"

namespace game {

struct EventStartedPackSettings;

// Gives the player what is in the packs of the offers, then has it shown.
class PurchasesController final : public SingletonMono<PurchasesController> {
public:
    void ProcessLimitedHeroOfferPurchase();
    void ProcessStartedPackPurchase(const EventStartedPackSettings& settings);
    void ProcessBoosterPackPurchase(const RewardItem& gemsReward, int bigChestCount);

    // Also grants what is in the chest.
    static ChestScreenModel GenerateLimitedOfferChestModel();

private:
    static void Save();
};

}  // namespace game
