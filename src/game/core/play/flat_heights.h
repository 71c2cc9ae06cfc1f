#pragma once

namespace game {

// Metres over the floor of what lies flat on it. Solid faces in one plane take turns to be seen while the
// camera moves, so each has a height of its own.
namespace flat {
inline constexpr float kCarpet = 0.025f, kCable = 0.028f, kSill = 0.031f;
inline constexpr float kStain = 0.038f;  // on puddles, too
// Light hides nothing, so all of it shares a height: above plates, grates and arrows, which are up to 0.055
// thick.
inline constexpr float kLight = 0.057f;
inline constexpr float kBossRing = 0.061f;
}  // namespace flat

}  // namespace game
