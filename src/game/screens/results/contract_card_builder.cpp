#include "game/screens/results/contract_card_builder.h"

#include "engine/scene/world.h"
#include "game/economy/rewards/level_progress.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/screens/results/contract_card.h"

namespace game {

bool UIContractCardBuilder::IsAboutHostages(int contractNumber) {
    return CoreLoopFlow::instance->GetDefaultGameMode(contractNumber) == GameModeType::Hostages;
}

int UIContractCardBuilder::MoneyFor(int contractNumber) const {
    if (IsAboutHostages(contractNumber)) return moneyFromHostages;
    return LevelProgress::Get().GetContractReward(contractNumber);
}

UIContractCard& UIContractCardBuilder::Build(int contractNumber, std::shared_ptr<Sprite> locationSprite,
                                             Component& parent) const {
    if (IsAboutHostages(contractNumber)) {
        auto& card = *Instantiate(*hostagesCard, &parent.Object()).GetComponent<UIHostagesCard>();
        card.Dress(std::move(locationSprite));
        return card;
    }
    const CoreLoopFlow& flow = *CoreLoopFlow::instance;
    auto& card = *Instantiate(*killTargetCard, &parent.Object()).GetComponent<UIKillTargetCard>();
    card.Dress(std::move(locationSprite), flow.GetPack(contractNumber).GetBossFullSizeAvatar(),
               flow.GetBossName(contractNumber));
    return card;
}

}  // namespace game
