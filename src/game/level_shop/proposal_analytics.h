#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

// Reports what each shop offered and what was taken.
class ProposalAnalytics final : public Component {
public:
    void OnEnabled() override;

private:
    struct ItemAcquisitionInfo {
        std::string itemId;
        PurchaseModel model;
    };

    void OnOpened(const std::vector<ProposalSlotData>& slots, const std::string& place, ProposalType type);
    void OnItemTaken(const PlayerItem& item, PurchaseModel model);
    void OnClosed();

    std::string place_;
    std::vector<std::string> offered_;  // ids
    std::vector<ItemAcquisitionInfo> itemsAcquired_;
};

}  // namespace game
