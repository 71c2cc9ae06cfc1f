#pragma once
#include <functional>
#include <string>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

struct ShopGenerators;
class ShopItemsGeneratorBase;

// Chooses the shop of a level, gives the player what he takes there, and remembers the last level whose shop
// is finished.
class ProposalManager final : public SingletonMono<ProposalManager> {
public:
    static constexpr int ItemsAmount = 3;
    static constexpr int AlternativeItemsAmount = 2;

    static inline Event<const PlayerItem&, PurchaseModel> ItemTaken;

    const ShopGenerators* generators = nullptr;

    const ShopItemsGeneratorBase& GetShop() const;
    static void GiveItem(PlayerItem& item, PurchaseModel model);
    static bool IsAvailable(const ProposalSlotData& slot);  // whether the player can take the item now

    // --- adverts
    static std::string GetAdPlace(ProposalType type);
    static bool IsRewardedAvailable(ProposalType type);
    static void WatchRewarded(ProposalType type, std::function<void(bool)> callback);

    // --- which level had its shop
    static bool IsProposalUnique();  // the running level has not had its shop yet
    void SaveAsFinished();           // does nothing when called again in the same level
    static void ClearProposals();
    // Undoes the ClearProposals of a defeat when the player goes on with his contract: writes back what
    // IsProposalUnique last read.
    static void RestoreProposals();

    // --- the first shop that a player ever sees, which has a generator of its own
    static bool IsFirstShop();
    static void SaveFirstShopSeen();

private:
    static inline int proposalLevel_ = -1;
    static inline int proposalNumber_ = 0;
    bool finished_ = false;
};

}  // namespace game
