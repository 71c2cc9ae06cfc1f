#pragma once
#include <functional>
#include <vector>

#include "engine/render/mesh.h"
#include "game/level/layout/level_layout.h"

namespace game {

// Metres from the floor down to the ground on which the building stands, and to the bottom of a pit.
inline constexpr float kFoundationDepth = 6, kPitDepth = 2.5f;

inline constexpr float kPlinth = 0.16f, kRail = 0.07f;  // heights in metres, below and above a pane of glass

// Height of what stands on a tile, in metres.
float HeightOf(Tile tile);

// A rectangle of the floor plan, in metres.
struct PlanBlock {
    float x, z, width, depth;
};
// Joins the chosen tiles to larger blocks, so that there are few of them.
std::vector<PlanBlock> BlocksOf(const LevelLayout& layout, const std::function<bool(Tile)>& choose);
// Glass is thin: panes run from tile to tile and up to the walls beside them.
std::vector<PlanBlock> PanesOf(const LevelLayout& layout);

// --- The visible surfaces. Corners are darker where two surfaces meet.

Mesh FloorMesh(const LevelLayout& layout);
// A thin cover with a border.
Mesh CarpetMesh(const LevelLayout& layout);
// All tiles of one kind as one solid with softened upper edges: submesh 0 its sides, 1 its top.
Mesh BlockMesh(const LevelLayout& layout, Tile tile);
// The plinths on which all glass stands.
Mesh PlinthMesh(const LevelLayout& layout);
// A pane of this size above its plinth: submesh 0 the glass, 1 the rail on it.
Mesh PaneMesh(Vec3 size);
// The sides that go down from the edges of the floor: outside, in pits and in lift shafts.
Mesh FoundationMesh(const LevelLayout& layout);
// Submesh 0 the bottom of pits, 1 the kerb around them.
Mesh PitMesh(const LevelLayout& layout);

}  // namespace game
