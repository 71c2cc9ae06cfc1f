#include "game/level_shop/proposal_analytics.h"

#include <algorithm>

#include "game/core/publisher/analytics_utils.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/level_shop/proposal_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/player/inventory/player_item.h"

namespace game {
namespace {
constexpr size_t kReported = 3;  // so many of the taken items are reported

std::string WordFor(PurchaseModel model) {
    switch (model) {
        case PurchaseModel::Free:
            return "free";
        case PurchaseModel::Money:
            return "money";
        case PurchaseModel::WatchAd:
            return "ads";
        default:
            throw OutOfRangeError("model");
    }
}
}  // namespace

void ProposalAnalytics::OnEnabled() {
    Listen<&ProposalAnalytics::OnOpened>(ProposalController::Opened);
    Listen<&ProposalAnalytics::OnItemTaken>(ProposalManager::ItemTaken);
    Listen<&ProposalAnalytics::OnClosed>(ProposalController::Closed);
}

void ProposalAnalytics::OnOpened(const std::vector<ProposalSlotData>& slots, const std::string& place,
                                 ProposalType type) {
    place_ = place;
    offered_.clear();
    itemsAcquired_.clear();
    for (const ProposalSlotData& slot : slots) offered_.push_back(slot.item->id);
    if (std::ranges::find(slots, PurchaseModel::WatchAd, &ProposalSlotData::model) != slots.end())
        ZubWrapper::TrackRewardOffer(ProposalManager::GetAdPlace(type));
}

void ProposalAnalytics::OnItemTaken(const PlayerItem& item, PurchaseModel model) {
    ZubWrapper::TrackEvent((model == PurchaseModel::WatchAd ? "rewardedbuy_" : "buy_") + item.id);
    itemsAcquired_.push_back({item.id, model});
}

void ProposalAnalytics::OnClosed() {
    std::ranges::sort(itemsAcquired_, {}, &ItemAcquisitionInfo::itemId);
    std::string offered, howTaken;
    for (const std::string& id : offered_) offered += (offered.empty() ? "" : "+") + id;
    AnalyticsUtils::Map report{{"offered", offered}, {"get_type", ""}};
    for (size_t i = 0; i < kReported; ++i) {
        const bool taken = i < itemsAcquired_.size();
        howTaken += (i == 0 ? "" : "_") + (taken ? WordFor(itemsAcquired_[i].model) : "x");
        report["choosen_" + std::to_string(i + 1)] = taken ? itemsAcquired_[i].itemId : "None";
    }
    report["get_type"] = howTaken;
    ZubWrapper::TrackEvent("shop_closed", AnalyticsUtils::ConvertToJson(report), place_);
}

}  // namespace game
