#include "game/modes/survival/survival_shop_controller.h"

#include <algorithm>

#include "engine/canvas/text.h"
#include "engine/core/enum_names.h"
#include "engine/store/key_value_store.h"
#include "game/base/log.h"
#include "game/base/timer_service.h"
#include "game/core/text/localized_string.h"
#include "game/level_shop/proposal_manager.h"
#include "game/level_shop/proposal_screen.h"
#include "game/level_shop/shop_items_generator.h"
#include "game/player/inventory/hero_free_weapon_giver.h"
#include "game/player/inventory/player_item.h"

namespace game {
namespace {
constexpr ProposalType kSurvivalProposalType = ProposalType::SurvivalPerk;
constexpr float kCloseDelay = 0.2f;  // seconds after the card has landed
const LocalizedString kTitle{"loc_survival_choose_perk", "CHOOSE A PERK"};

bool AdvertReady() { return ProposalManager::IsRewardedAvailable(kSurvivalProposalType); }
}  // namespace

void SurvivalShopController::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&SurvivalShopController::OnSlotPressed>(UISurvivalShop::SlotPressed);
}

bool SurvivalShopController::NeedsAdvert(const ProposalSlotData& slot) {
    const PlayerItemStarsInfo* stars = slot.item->GetStarsInfo();
    return slot.model == PurchaseModel::SurvivalMode && stars && stars->IsRewardedVideoUpgradeMarker();
}

bool SurvivalShopController::HasFreeSlot() const {
    return !std::ranges::all_of(slotsData_, &SurvivalShopController::NeedsAdvert);
}

void SurvivalShopController::ShowScreen() {
    slotsData_ = ProposalManager::instance->GetShop().GenerateItems(ProposalManager::ItemsAmount,
                                                                    ProposalManager::AlternativeItemsAmount);
    // If every perk costs an advert, makes the first one free, or all while no advert is ready. Otherwise the
    // player could be stuck here.
    if (!HasFreeSlot())
        for (ProposalSlotData& slot : slotsData_) {
            slot.model = PurchaseModel::Free;
            if (AdvertReady()) break;
        }

    state_ = State::Open;
    UISurvivalShop& screen = *UISurvivalShop::instance;
    screen.title->text = kTitle;
    screen.Build(slotsData_, false, {}, true);
    screen.Show();
    if (slotsData_.empty()) HideScreen();
}

void SurvivalShopController::OnSlotPressed(int index) {
    if (state_ != State::Open) return;
    if (index < 0 || index >= std::ssize(slotsData_)) {
        DLog::Error("Proposal Items: Index out of range!!?? " + std::to_string(index) + "/" +
                    std::to_string(slotsData_.size()));
        return;
    }
    const ProposalSlotData& slot = slotsData_[static_cast<size_t>(index)];
    if (slot.model != PurchaseModel::SurvivalMode && slot.model != PurchaseModel::Free) {
        DLog::Error("Unsupported purchase model " + NameOf(slot.model));
        return;
    }
    if (!NeedsAdvert(slot)) return FlyInItem(index);
    if (AdvertReady()) return WatchAdvertFor(index);
    if (!HasFreeSlot()) FlyInItem(index);  // never happens: ShowScreen leaves a free slot
}

void SurvivalShopController::WatchAdvertFor(int index) {
    state_ = State::Advert;
    ProposalManager::WatchRewarded(kSurvivalProposalType, [self = Ref(this), index](bool watched) {
        if (!self || self->state_ != State::Advert) return;
        self->state_ = State::Open;
        if (watched) self->FlyInItem(index);
    });
}

void SurvivalShopController::FlyInItem(int index) {
    state_ = State::Taken;
    UISurvivalShop& screen = *UISurvivalShop::instance;
    screen.DisableInteractivity();
    ProposalManager::instance->SaveAsFinished();
    screen.FlyInCard(index, [this, slot = slotsData_[static_cast<size_t>(index)]] {
        ProposalManager::GiveItem(*slot.item, slot.model);
        SingletonTimer::AddTimer<&SurvivalShopController::HideScreen>(kCloseDelay, this);
    });
}

void SurvivalShopController::HideScreen() {
    if (std::exchange(state_, State::Closed) == State::Closed) return;
    UISurvivalShop::instance->Hide([] {
        ProposalManager::instance->SaveAsFinished();
        if (HeroFreeWeaponGiver::instance) HeroFreeWeaponGiver::instance->ClearStoredWeapon();
        KeyValueStore::Shared().Flush();
        Closed();
    });
}

}  // namespace game
