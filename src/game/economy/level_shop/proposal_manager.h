#pragma once

namespace game {

// Remembers in which levels the in-level shop was already offered.
class ProposalManager {
public:
    // Whether the shop of the running level has not been finished yet.
    static bool IsProposalUnique();
    static void ClearProposals();
    // Writes back what IsProposalUnique last read: the player goes on after a failed level.
    static void RestoreProposals();

private:
    static inline int proposalLevel_ = -1;
    static inline int proposalNumber_ = 0;
};

}  // namespace game
