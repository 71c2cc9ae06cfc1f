#pragma once
#include <memory>

#include "engine/render/effects/gradient.h"
#include "game/base/game.h"

namespace engine {
class Material;
}

namespace game {

// Materials for the particles of effects. They don't use additive blending, since light that is added would
// vanish on the bright floors of the levels.
const std::shared_ptr<Material>& StarPaint();
const std::shared_ptr<Material>& RingPaint();
const std::shared_ptr<Material>& GlowPaint();
const std::shared_ptr<Material>& PuffPaint();

// Shows a particle in full for this fraction of its life; then it fades away.
Gradient FadesAfter(float part);

}  // namespace game
