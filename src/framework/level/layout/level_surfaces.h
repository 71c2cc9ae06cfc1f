#pragma once
#include <vector>

#include "engine/render/mesh.h"
#include "framework/level/layout/level_layout.h"

namespace game {

// Height of what stands on a tile, in metres.
float HeightOf(Tile tile);

// A block of equal tiles, as few of them as a simple sweep finds.
struct TileBlock {
    int x, z, width, depth;
};
std::vector<TileBlock> BlocksOf(const LevelLayout& layout, Tile tile);

// The floor with slabs of slightly different brightness, darker where it meets a wall.
Mesh FloorMesh(const LevelLayout& layout);
// All tiles of one kind as one solid with softened upper edges: submesh 0 its sides, 1 its top.
Mesh BlockMesh(const LevelLayout& layout, Tile tile);

}  // namespace game
