#pragma once
#include "engine/scene/component.h"

namespace game {

// Marks the place at the hero where he holds what he carries.
class CarryPosition final : public engine::Component {};

}  // namespace game
