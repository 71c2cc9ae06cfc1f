#pragma once
#include <string_view>

#include "engine/physics/layers.h"
#include "game/base/game.h"

namespace game {

// --- bits of a layer mask
inline LayerMask Activate(LayerMask mask, LayerMask bits) { return mask | bits; }
inline LayerMask Deactivate(LayerMask mask, LayerMask bits) { return mask & ~bits; }
inline LayerMask Toggle(LayerMask mask, LayerMask bits) { return mask ^ bits; }
inline bool Includes(LayerMask mask, int layer) { return mask & MaskOf(layer); }

// The mask of a layer, by its name in engine::layers, such as "Glass"; "Walls" are four layers. Raises an
// error for an unknown name.
LayerMask MaskNamed(std::string_view layer);

}  // namespace game
