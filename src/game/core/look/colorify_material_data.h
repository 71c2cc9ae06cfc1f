#pragma once
#include <memory>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Material;
}

namespace game {

// A tint over a character's whole body: how much of its own colours is left, and what is added.
struct ColorifyMaterialData {
    float saturation = 1;
    float modRed = 0, modGreen = 0, modBlue = 0;

    void ApplyMaterial(Material& material) const;
    static void Revert(Material& material);
    // Fades from the material's own colours to the tint.
    void LerpMaterial(Material& material, float seconds, float delay) const;
    // Tints the material, and returns a copy of it as it was before.
    std::shared_ptr<Material> CopyAndApplyMaterial(Material& material) const;
};

}  // namespace game
