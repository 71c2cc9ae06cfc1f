#pragma once

namespace game {

// Heights, in metres over the floor, of things that lie flat on it. Solid faces in the same plane would
// flicker while the camera moves, so each kind has a height of its own.
namespace flat {
inline constexpr float kCarpet = 0.025f, kCable = 0.028f, kSill = 0.031f;
inline constexpr float kStain = 0.038f;  // above puddles, which lie at 0.035
// Patches of light hide nothing, so all of them share a height: above plates, grates and arrows, which are up
// to 0.055 thick.
inline constexpr float kLight = 0.057f;
inline constexpr float kBossRing = 0.061f;
}  // namespace flat

}  // namespace game
