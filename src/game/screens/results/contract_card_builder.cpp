#include "game/screens/results/contract_card_builder.h"

#include "engine/scene/world.h"
#include "game/economy/assets_manager.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/screens/results/contract_card.h"

namespace game {

UIContractCard& UIContractCardBuilder::Build(int contractNumber, std::shared_ptr<Sprite> locationSprite,
                                             Component& parent) const {
    const CoreLoopFlow& flow = *CoreLoopFlow::instance;
    if (flow.GetDefaultGameMode(contractNumber) == GameModeType::Hostages) {
        auto& card = *Instantiate(*hostagesCard, &parent.Object()).GetComponent<UIHostagesCard>();
        card.Build(contractNumber, std::move(locationSprite));
        return card;
    }
    auto& card = *Instantiate(*killTargetCard, &parent.Object()).GetComponent<UIKillTargetCard>();
    card.Build(contractNumber, AssetsManager::GetContractsReward(contractNumber), std::move(locationSprite),
               flow.GetPack(contractNumber).GetBossFullSizeAvatar(), flow.GetBossName(contractNumber));
    return card;
}

}  // namespace game
