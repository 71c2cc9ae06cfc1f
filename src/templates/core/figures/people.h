#pragma once
#include <memory>

#include "templates/core/figures/figure_look.h"

namespace game {

// Made once, shared by all hostages.
std::shared_ptr<const FigureLook> HostageLook(bool female);

}  // namespace game
