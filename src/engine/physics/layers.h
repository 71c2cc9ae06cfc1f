#pragma once
#include <cstdint>

// The 32 layers. An object's layer says what its colliders are; a mask of layers says what a ray can hit, or
// what a camera shows. The numbers are fixed: some masks in code name them.
namespace engine {

using LayerMask = uint32_t;

namespace layers {
inline constexpr int kDefault = 0;
inline constexpr int kIgnored = 2;  // by every query that names no mask
inline constexpr int kInterface = 5;
inline constexpr int kWalls[] = {8, 9, 12, 20};
inline constexpr int kLivingBodies = 10;
inline constexpr int kCorpses = 11;
inline constexpr int kGlass = 15;
inline constexpr int kLooseParts = 17;
inline constexpr int kSmoke = 22;  // blocks sight, nothing else
inline constexpr int kSniperHeads = 23;
inline constexpr int kCharacters = 24;
}  // namespace layers

template <typename... Layers>
constexpr LayerMask MaskOf(Layers... layers) {
    return (LayerMask{0} | ... | (LayerMask{1} << layers));
}

namespace masks {
inline constexpr LayerMask kAll = ~LayerMask{0};
inline constexpr LayerMask kUnlessIgnored = kAll & ~MaskOf(layers::kIgnored);
inline constexpr LayerMask kWalls = MaskOf(8, 9, 12, 20);
inline constexpr LayerMask kWallsAndGlass = kWalls | MaskOf(layers::kGlass);
}  // namespace masks

}  // namespace engine
