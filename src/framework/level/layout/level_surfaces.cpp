#include "framework/level/layout/level_surfaces.h"

namespace game {
namespace {
constexpr float kBevel = 0.08f;
constexpr int kSides = 0, kTop = 1;

bool Solid(Tile tile) { return tile == Tile::Wall || tile == Tile::LowWall; }

// How dark the meeting point of four tiles is.
float Shade(const LevelLayout& layout, int x, int z) {
    int walls = 0;
    for (int dx = -1; dx <= 0; ++dx)
        for (int dz = -1; dz <= 0; ++dz) walls += Solid(layout.At(x + dx, z + dz));
    return 1 - 0.13f * static_cast<float>(walls);
}

// A steady pick in [0, 1) for each place, so that a level looks the same each time.
float Grain(int x, int z) {
    uint32_t n = static_cast<uint32_t>(x) * 374761393u + static_cast<uint32_t>(z) * 668265263u;
    n = (n ^ (n >> 13)) * 1274126177u;
    return static_cast<float>((n ^ (n >> 16)) & 0xffff) / 65536.0f;
}

// Adds corners that are not shared, so that each quad keeps its own colour and normal.
void AddColoredQuad(Mesh& mesh, const std::array<Vec3, 4>& corners, Vec3 normal,
                    const std::array<Color, 4>& colors) {
    const auto first = static_cast<uint32_t>(mesh.positions.size());
    for (size_t i = 0; i < 4; ++i) {
        mesh.positions.push_back(corners[i]);
        mesh.normals.push_back(normal);
        mesh.colors.push_back(colors[i]);
    }
    // The diagonal runs between the more alike corners, else a dark corner draws a visible crease.
    const bool flip = std::abs(colors[0].r - colors[2].r) > std::abs(colors[1].r - colors[3].r);
    const uint32_t split[2][6] = {{0, 1, 2, 0, 2, 3}, {1, 2, 3, 1, 3, 0}};
    for (const uint32_t corner : split[flip]) mesh.submeshes[0].push_back(first + corner);
}
}  // namespace

float HeightOf(Tile tile) {
    switch (tile) {
        case Tile::Wall:
            return 1.7f;
        case Tile::LowWall:
            return 0.8f;
        case Tile::Glass:
            return 1.5f;
        default:
            return 0;
    }
}

std::vector<TileBlock> BlocksOf(const LevelLayout& layout, Tile tile) {
    std::vector<TileBlock> blocks;
    std::vector<bool> taken(layout.tiles.size());
    const auto free = [&](int x, int z) {
        return layout.At(x, z) == tile && !taken[static_cast<size_t>(z * layout.width + x)];
    };
    for (int z = 0; z < layout.depth; ++z) {
        for (int x = 0; x < layout.width; ++x) {
            if (!free(x, z)) continue;
            TileBlock block{x, z, 1, 1};
            while (free(x + block.width, z)) ++block.width;
            const auto rowFree = [&](int row) {
                for (int i = 0; i < block.width; ++i)
                    if (!free(x + i, row)) return false;
                return true;
            };
            while (rowFree(z + block.depth)) ++block.depth;
            for (int row = z; row < z + block.depth; ++row)
                for (int i = x; i < x + block.width; ++i)
                    taken[static_cast<size_t>(row * layout.width + i)] = true;
            blocks.push_back(block);
        }
    }
    return blocks;
}

Mesh FloorMesh(const LevelLayout& layout) {
    Mesh mesh;
    for (int z = 0; z < layout.depth; ++z) {
        for (int x = 0; x < layout.width; ++x) {
            if (layout.At(x, z) == Tile::Void || Solid(layout.At(x, z))) continue;
            const float slab = 0.95f + 0.05f * Grain(x / 2, z / 2) - ((x / 2 + z / 2) % 2 ? 0.03f : 0);
            const auto color = [&](int dx, int dz) {
                const float light = slab * Shade(layout, x + dx, z + dz);
                return Color{light, light, light, 1};
            };
            const auto fx = static_cast<float>(x), fz = static_cast<float>(z);
            AddColoredQuad(mesh, {Vec3{fx, 0, fz}, {fx, 0, fz + 1}, {fx + 1, 0, fz + 1}, {fx + 1, 0, fz}},
                           kUp, {color(0, 0), color(0, 1), color(1, 1), color(1, 0)});
        }
    }
    return mesh;
}

Mesh BlockMesh(const LevelLayout& layout, Tile tile) {
    Mesh mesh;
    mesh.submeshes.resize(2);
    const float height = HeightOf(tile);
    const auto solid = [&](int x, int z) { return layout.At(x, z) == tile; };
    for (int z = 0; z < layout.depth; ++z) {
        for (int x = 0; x < layout.width; ++x) {
            if (!solid(x, z)) continue;
            const auto fx = static_cast<float>(x), fz = static_cast<float>(z);
            // The top is a sheet of 3 x 3 cells; its rim hangs down wherever the wall ends.
            const float steps[] = {0, kBevel, 1 - kBevel, 1};
            const auto corner = [&](int i, int j) {
                const int dx = i == 0 ? -1 : i == 3 ? 1 : 0;
                const int dz = j == 0 ? -1 : j == 3 ? 1 : 0;
                const bool rim = (dx && !solid(x + dx, z)) || (dz && !solid(x, z + dz)) ||
                                 (dx && dz && !solid(x + dx, z + dz));
                return Vec3{fx + steps[i], rim ? height - kBevel : height, fz + steps[j]};
            };
            for (int i = 0; i < 3; ++i)
                for (int j = 0; j < 3; ++j)
                    mesh.AddQuad(corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j),
                                 kTop);
            // Sides, where the neighbour is open.
            const float top = height - kBevel;
            const Vec3 a{fx, 0, fz}, b{fx, 0, fz + 1}, c{fx + 1, 0, fz + 1}, d{fx + 1, 0, fz};
            const auto side = [&](Vec3 from, Vec3 to) {
                mesh.AddQuad(from, {from.x, top, from.z}, {to.x, top, to.z}, to, kSides);
            };
            if (!solid(x, z - 1)) side(a, d);
            if (!solid(x + 1, z)) side(d, c);
            if (!solid(x, z + 1)) side(c, b);
            if (!solid(x - 1, z)) side(b, a);
        }
    }
    mesh.Flat();
    return mesh;
}

}  // namespace game
