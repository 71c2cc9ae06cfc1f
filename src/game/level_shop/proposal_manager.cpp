#include "game/level_shop/proposal_manager.h"

#include "game/core/publisher/zub_wrapper.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_flow.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/level_progress.h"
#include "game/level_shop/shop_generators.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_item.h"
#include "game/player/inventory/player_survival_perk.h"

namespace game {
namespace {
ProposalManagerState& Saved() { return *ProposalManagerState::instance; }
}  // namespace

const ShopItemsGeneratorBase& ProposalManager::GetShop() const {
    const LevelProgress& progress = LevelProgress::Get();
    const GameModeType mode = progress.GetLevelGameMode(progress.CurrentLevelIndex());
    if (mode != GameModeType::EventShop && IsFirstShop())
        if (const ShopItemsGeneratorBase* first = generators->FindOnboarding(mode)) return *first;
    if (mode == GameModeType::ZombieSurvival && SurvivalPerkLevels::current)
        return *generators->survivalLevelUp;
    if (mode == GameModeType::Sniper && CurrentFlow() == LevelFlowType::Missions)
        return *generators->sniperMission;
    return generators->Find(mode, progress.CurrentPackIndex());
}

void ProposalManager::GiveItem(PlayerItem& item, PurchaseModel model) {
    PlayerInventory::instance->TakeItem(item, true, true);
    ItemTaken(item, model);
}

bool ProposalManager::IsAvailable(const ProposalSlotData& slot) {
    switch (slot.model) {
        case PurchaseModel::Free:
            return true;
        case PurchaseModel::Money:
            return slot.item->IsOfUse() &&
                   CurrencyManager::instance->GetCurrency(RewardType::Money) >= slot.price;
        case PurchaseModel::WatchAd:
            return IsRewardedAvailable(ProposalType::CoreShop);
        case PurchaseModel::SurvivalMode: {
            const PlayerItemStarsInfo* stars = slot.item->GetStarsInfo();
            return !stars || stars->Level < SurvivalPerkLevels::kHighest ||
                   IsRewardedAvailable(ProposalType::SurvivalPerk);
        }
        case PurchaseModel::FixedPrice:
            break;
    }
    throw OutOfRangeError("model");
}

// --- adverts

std::string ProposalManager::GetAdPlace(ProposalType type) {
    return type == ProposalType::CoreShop ? "ad_rewarded_claim_shop" : "ad_rewarded_event_survival_perk";
}
bool ProposalManager::IsRewardedAvailable(ProposalType type) {
    return ZubWrapper::IsRewardedAvailable(GetAdPlace(type));
}
void ProposalManager::WatchRewarded(ProposalType type, std::function<void(bool)> callback) {
    ZubWrapper::ShowRewarded(GetAdPlace(type), std::move(callback));
}

// --- which level had its shop

bool ProposalManager::IsProposalUnique() {
    proposalLevel_ = Saved().Level.Value();
    proposalNumber_ = Saved().Number.Value();
    return proposalLevel_ < LevelProgress::Get().CurrentLevelIndex();
}

void ProposalManager::SaveAsFinished() {
    if (std::exchange(finished_, true)) return;
    Saved().Level.SetValue(LevelProgress::Get().CurrentLevelIndex());
    Saved().Number.SetValue(Saved().Number.Value() + 1);
}

void ProposalManager::ClearProposals() {
    Saved().Level.SetValue(-1);
    Saved().Number.SetValue(0);
}

void ProposalManager::RestoreProposals() {
    Saved().Level.SetValue(proposalLevel_);
    Saved().Number.SetValue(proposalNumber_);
}

// --- the first shop

// Older versions without shops cleared OnboardingShop, too, so ShopSeen tells whether there was one.
bool ProposalManager::IsFirstShop() { return Saved().OnboardingShop.Value() || !Saved().ShopSeen.Value(); }
void ProposalManager::SaveFirstShopSeen() { Saved().ShopSeen.SetValue(true); }

}  // namespace game
