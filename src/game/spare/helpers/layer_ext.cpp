#include "game/spare/helpers/layer_ext.h"

#include <string>

namespace game {

LayerMask MaskNamed(std::string_view layer) {
    static constexpr std::pair<std::string_view, LayerMask> kLayers[] = {
        {"Default", MaskOf(layers::kDefault)},
        {"Ignored", MaskOf(layers::kIgnored)},
        {"Interface", MaskOf(layers::kInterface)},
        {"Walls", masks::kWalls},
        {"LivingBodies", MaskOf(layers::kLivingBodies)},
        {"Corpses", MaskOf(layers::kCorpses)},
        {"Glass", MaskOf(layers::kGlass)},
        {"LooseParts", MaskOf(layers::kLooseParts)},
        {"Smoke", MaskOf(layers::kSmoke)},
        {"SniperHeads", MaskOf(layers::kSniperHeads)},
        {"Characters", MaskOf(layers::kCharacters)},
    };
    for (const auto& [name, mask] : kLayers)
        if (name == layer) return mask;
    throw Error("there is no layer '" + std::string(layer) + "'");
}

}  // namespace game
