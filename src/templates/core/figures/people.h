#pragma once
#include <memory>

#include "templates/core/figures/figure_look.h"

namespace game {

// The people of a level, each known by shape and colour from far above. Made once, shared by all.
enum class GuardKind { Patrol, Heavy, Blade };
std::shared_ptr<const FigureLook> GuardLook(GuardKind kind);

std::shared_ptr<const FigureLook> HostageLook(bool female);

std::shared_ptr<const FigureLook> ZombieLook();

}  // namespace game
