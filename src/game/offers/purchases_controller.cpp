#include "game/offers/purchases_controller.h"

#include "engine/store/key_value_store.h"
#include "game/core/cloud/cloud_save_manager.h"
#include "game/core/config/shop_settings.h"
#include "game/core/save/states_economy.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/offers/booster_pack.h"
#include "game/offers/event_chests.h"
#include "game/offers/limited_hero_popup.h"
#include "game/offers/started_pack.h"
#include "game/screens/chests/chest_screen.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {
const char* const kSource = "purchases_shop";

RewardPtr Grant(std::vector<RewardItem> items) {
    const RewardPtr reward = Reward::Make(true, kSource, std::move(items));
    RewardManager::ApplyReward(reward);
    return reward;
}
}  // namespace

ChestScreenModel PurchasesController::GenerateLimitedOfferChestModel() {
    GeneratedRewards generated = RewardGeneratorChooser::GenerateLimitedHeroOfferReward();
    return {.Rewards = std::move(generated.rewards), .BestPrizeParams = generated.bestPrizeParams};
}

void PurchasesController::ProcessLimitedHeroOfferPurchase() {
    SpecialOfferState::instance->LimitedHeroOfferBought.SetValue(true);
    ChestScreenModel chest = GenerateLimitedOfferChestModel();
    Save();
    if (!UISystem::instance || !ChestViewController::instance) return;
    UISystem::Hide<UILimitedHeroOfferPopup>();
    ChestViewController::instance->Model = std::move(chest);
    UISystem::BuildAndShow<UIChestScreen>();
}

void PurchasesController::ProcessStartedPackPurchase(const EventStartedPackSettings& settings) {
    SpecialOfferState::instance->EventStartedPackBought.SetValue(true);
    const RewardPtr pack = Grant({settings.FirstReward, settings.SecondReward, settings.ThirdReward});
    Save();
    if (UISystem::instance) StartedPackController::instance->VisualizeReward(pack->items);
}

void PurchasesController::ProcessBoosterPackPurchase(const RewardItem& gemsReward, int bigChestCount) {
    SpecialOfferState::instance->EventBoosterPackBought.SetValue(true);
    const RewardPtr gems = Grant({gemsReward});
    ChestScreenModel chests = EventChests::Model(EventChests::kBig);
    for (int i = 0; i < bigChestCount; ++i)
        chests.Rewards.push_back(
            RewardGeneratorChooser::GenerateEventChestReward(EventType::Tesla, EventChests::kBig).reward);
    Save();
    if (UISystem::instance)
        BoosterPackController::instance->VisualizeReward(gems->items.front(), std::move(chests));
}

void PurchasesController::Save() {
    KeyValueStore::Shared().Flush();
    if (CloudSaveManager::instance) CloudSaveManager::instance->UploadSave();
}

}  // namespace game
