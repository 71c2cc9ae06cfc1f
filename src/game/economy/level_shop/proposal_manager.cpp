#include "game/economy/level_shop/proposal_manager.h"

#include "game/core/save/states_economy.h"
#include "game/level/progression/level_manager.h"

namespace game {

bool ProposalManager::IsProposalUnique() {
    const ProposalManagerState& saved = *ProposalManagerState::instance;
    proposalLevel_ = saved.Level.Value();
    proposalNumber_ = saved.Number.Value();
    return proposalLevel_ < LevelManager::instance->CurrentLevelIndex();
}

void ProposalManager::ClearProposals() {
    ProposalManagerState::instance->Level.SetValue(-1);
    ProposalManagerState::instance->Number.SetValue(0);
}

void ProposalManager::RestoreProposals() {
    ProposalManagerState::instance->Level.SetValue(proposalLevel_);
    ProposalManagerState::instance->Number.SetValue(proposalNumber_);
}

}  // namespace game
