#pragma once
#include "engine/core/event.h"

namespace game {

// Opens the shop with which some levels begin; play starts when it has closed.
class ProposalController {
public:
    static inline engine::Event<> Closed;

    // There are no items to offer yet, so the shop is over at once.
    static void ShowScreen() { Closed(); }
};

}  // namespace game
