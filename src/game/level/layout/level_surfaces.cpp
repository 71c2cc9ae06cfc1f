#include "game/level/layout/level_surfaces.h"

#include "engine/render/mesh_shapes.h"
#include "game/base/math_ext.h"
#include "game/core/play/flat_heights.h"

namespace game {
namespace {
constexpr float kBevel = 0.09f;
constexpr float kPatternSize = 4;  // metres of floor that one copy of its pattern covers
constexpr float kCarpetBorder = 0.14f;
constexpr float kPaneThickness = 0.1f;
constexpr float kKerbHeight = 0.14f, kKerbWidth = 0.16f;

bool IsSolid(Tile tile) { return tile == Tile::Wall || tile == Tile::LowWall; }
bool IsOpen(Tile tile) { return tile == Tile::Void || tile == Tile::Pit; }

struct Step {
    int x, z;
};
constexpr Step kSides[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};  // south, east, north, west

Color Grey(float light) { return {light, light, light, 1}; }

// How light the meeting point of four tiles is.
float LightAt(const LevelLayout& layout, int x, int z) {
    int walls = 0;
    for (int dx = -1; dx <= 0; ++dx)
        for (int dz = -1; dz <= 0; ++dz) walls += IsSolid(layout.At(x + dx, z + dz));
    return 1 - 0.13f * static_cast<float>(walls);
}

// Adds a quad with its corners clockwise. The texture runs on from one quad to the next.
void AddQuad(Mesh& mesh, const std::array<Vec3, 4>& corners, Vec3 normal,
             const std::array<Color, 4>& colors) {
    const auto first = static_cast<uint32_t>(mesh.positions.size());
    for (size_t i = 0; i < 4; ++i) {
        mesh.positions.push_back(corners[i]);
        mesh.normals.push_back(normal);
        mesh.colors.push_back(colors[i]);
        const Vec3 at = corners[i];
        mesh.uvs.push_back((normal.y > 0 ? Vec2(at.x, at.z) : Vec2(at.x + at.z, -at.y)) / kPatternSize);
    }
    // The diagonal runs between the more alike corners, else a dark corner draws a visible crease.
    const bool flip = std::abs(colors[0].r - colors[2].r) > std::abs(colors[1].r - colors[3].r);
    const uint32_t split[2][6] = {{0, 1, 2, 0, 2, 3}, {1, 2, 3, 1, 3, 0}};
    for (const uint32_t corner : split[flip]) mesh.submeshes[0].push_back(first + corner);
}

// An upright face along one side of a tile, seen from that side; lighter or darker towards its bottom.
void AddSide(Mesh& mesh, int x, int z, Step side, float bottom, float top, Color low, Color high) {
    const Vec3 middle{static_cast<float>(x) + 0.5f, 0, static_cast<float>(z) + 0.5f};
    const Vec3 out{side.x, 0, side.z}, along{-out.z, 0, out.x};
    const Vec3 from = middle + (out - along) * 0.5f, to = middle + (out + along) * 0.5f;
    AddQuad(mesh, {SetY(from, bottom), SetY(from, top), SetY(to, top), SetY(to, bottom)}, out,
            {low, high, high, low});
}

void AddFlatTile(Mesh& mesh, int x, int z, float height, const std::function<float(int, int)>& light) {
    const auto fx = static_cast<float>(x), fz = static_cast<float>(z);
    AddQuad(mesh,
            {Vec3{fx, height, fz}, {fx, height, fz + 1}, {fx + 1, height, fz + 1}, {fx + 1, height, fz}}, kUp,
            {Grey(light(x, z)), Grey(light(x, z + 1)), Grey(light(x + 1, z + 1)), Grey(light(x + 1, z))});
}

template <typename Visit>
void ForEachTile(const LevelLayout& layout, Visit&& visit) {
    for (int z = 0; z < layout.depth; ++z)
        for (int x = 0; x < layout.width; ++x) visit(x, z, layout.At(x, z));
}
}  // namespace

float HeightOf(Tile tile) {
    switch (tile) {
        case Tile::Wall:
            return 1.25f;
        case Tile::LowWall:
            return 0.6f;
        case Tile::Glass:
            return 1.15f;
        default:
            return 0;
    }
}

std::vector<PlanBlock> BlocksOf(const LevelLayout& layout, const std::function<bool(Tile)>& choose) {
    std::vector<PlanBlock> blocks;
    std::vector<bool> taken(layout.tiles.size());
    const auto free = [&](int x, int z) {
        return x < layout.width && z < layout.depth && !taken[static_cast<size_t>(z * layout.width + x)] &&
               choose(layout.At(x, z));
    };
    ForEachTile(layout, [&](int x, int z, Tile) {
        if (!free(x, z)) return;
        int width = 1, depth = 1;
        while (free(x + width, z)) ++width;
        const auto rowFree = [&](int row) {
            for (int i = 0; i < width; ++i)
                if (!free(x + i, row)) return false;
            return true;
        };
        while (rowFree(z + depth)) ++depth;
        for (int row = z; row < z + depth; ++row)
            for (int i = x; i < x + width; ++i) taken[static_cast<size_t>(row * layout.width + i)] = true;
        blocks.push_back({static_cast<float>(x), static_cast<float>(z), static_cast<float>(width),
                          static_cast<float>(depth)});
    });
    return blocks;
}

std::vector<PlanBlock> PanesOf(const LevelLayout& layout) {
    std::vector<PlanBlock> panes;
    const auto glass = [&](int x, int z) { return layout.At(x, z) == Tile::Glass; };
    const auto joins = [&](int x, int z) { return glass(x, z) || IsSolid(layout.At(x, z)); };
    const auto addRun = [&](int x, int z, bool along) {
        const int dx = along ? 1 : 0, dz = along ? 0 : 1;
        if (!glass(x, z) || glass(x - dx, z - dz)) return;
        int length = 1;
        while (glass(x + dx * length, z + dz * length)) ++length;
        const bool before = joins(x - dx, z - dz), after = joins(x + dx * length, z + dz * length);
        const bool stands = joins(x - dz, z - dx) || joins(x + dz, z + dx);
        // A pane of a single tile is added only once, by the run in the other direction.
        if (length == 1 && !before && !after && (stands || !along)) return;
        constexpr float kGap = (1 - kPaneThickness) / 2;
        const float start = before ? 0 : kGap;
        const float size = static_cast<float>(length) - start - (after ? 0 : kGap);
        const float lengthwise = static_cast<float>(along ? x : z) + start;
        const float crosswise = static_cast<float>(along ? z : x) + kGap;
        panes.push_back(along ? PlanBlock{lengthwise, crosswise, size, kPaneThickness}
                              : PlanBlock{crosswise, lengthwise, kPaneThickness, size});
    };
    ForEachTile(layout, [&](int x, int z, Tile) {
        addRun(x, z, true);
        addRun(x, z, false);
    });
    return panes;
}

Mesh FloorMesh(const LevelLayout& layout) {
    Mesh mesh;
    ForEachTile(layout, [&](int x, int z, Tile tile) {
        if (IsOpen(tile) || IsSolid(tile)) return;
        AddFlatTile(mesh, x, z, 0, [&](int cx, int cz) { return LightAt(layout, cx, cz); });
    });
    return mesh;
}

Mesh CarpetMesh(const LevelLayout& layout) {
    Mesh mesh;
    const auto carpet = [&](int x, int z) { return layout.At(x, z) == Tile::Carpet; };
    ForEachTile(layout, [&](int x, int z, Tile tile) {
        if (tile != Tile::Carpet) return;
        const float steps[] = {0, kCarpetBorder, 1 - kCarpetBorder, 1};
        const auto light = [&](float dx, float dz) {
            const float west = Lerp(LightAt(layout, x, z), LightAt(layout, x, z + 1), dz);
            const float east = Lerp(LightAt(layout, x + 1, z), LightAt(layout, x + 1, z + 1), dz);
            return Lerp(west, east, dx);
        };
        for (int i = 0; i < 3; ++i) {
            for (int j = 0; j < 3; ++j) {
                const int dx = i - 1, dz = j - 1;
                const bool border = !carpet(x + dx, z) || !carpet(x, z + dz) || !carpet(x + dx, z + dz);
                const auto corner = [&](int a, int b) {
                    return Vec3{static_cast<float>(x) + steps[a], flat::kCarpet,
                                static_cast<float>(z) + steps[b]};
                };
                const auto color = [&](int a, int b) {
                    return Grey(light(steps[a], steps[b]) * (border ? 0.72f : 1.0f));
                };
                AddQuad(mesh, {corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j)}, kUp,
                        {color(i, j), color(i, j + 1), color(i + 1, j + 1), color(i + 1, j)});
            }
        }
    });
    return mesh;
}

Mesh BlockMesh(const LevelLayout& layout, Tile tile) {
    Mesh sides, top;
    const float height = HeightOf(tile);
    const auto solid = [&](int x, int z) { return layout.At(x, z) == tile; };
    ForEachTile(layout, [&](int x, int z, Tile here) {
        if (here != tile) return;
        for (const Step side : kSides)
            if (!solid(x + side.x, z + side.z))
                AddSide(sides, x, z, side, 0, height - kBevel, Grey(0.7f), kWhite);
        // The top is a sheet of 3 x 3 cells; its rim hangs down wherever the wall ends.
        const float steps[] = {0, kBevel, 1 - kBevel, 1};
        const auto corner = [&](int i, int j) {
            const int dx = i == 0 ? -1 : i == 3 ? 1 : 0;
            const int dz = j == 0 ? -1 : j == 3 ? 1 : 0;
            const bool rim = (dx && !solid(x + dx, z)) || (dz && !solid(x, z + dz)) ||
                             (dx && dz && !solid(x + dx, z + dz));
            return Vec3{static_cast<float>(x) + steps[i], rim ? height - kBevel : height,
                        static_cast<float>(z) + steps[j]};
        };
        for (int i = 0; i < 3; ++i)
            for (int j = 0; j < 3; ++j)
                top.AddQuad(corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j));
    });
    top.Flat();
    top.Paint(kWhite);
    top.submeshes.insert(top.submeshes.begin(), std::vector<uint32_t>{});
    return sides.Add(top);
}

Mesh PlinthMesh(const LevelLayout& layout) {
    Mesh plinths;
    for (const PlanBlock& pane : PanesOf(layout))
        plinths.Add(shapes::BeveledBox({pane.width + 0.12f, kPlinth, pane.depth + 0.12f}, 0.03f),
                    Vec3{pane.x + pane.width / 2, kPlinth / 2, pane.z + pane.depth / 2});
    return plinths;
}

Mesh PaneMesh(Vec3 size) {
    Mesh pane = shapes::Box(size).Move(Vec3{0, kPlinth + size.y / 2, 0});
    Mesh rail = shapes::BeveledBox({size.x + 0.04f, kRail, size.z + 0.04f}, 0.01f)
                    .Move(Vec3{0, kPlinth + size.y + kRail / 2, 0});
    rail.submeshes.insert(rail.submeshes.begin(), std::vector<uint32_t>{});
    return pane.Add(rail);
}

Mesh FoundationMesh(const LevelLayout& layout) {
    Mesh mesh;
    ForEachTile(layout, [&](int x, int z, Tile tile) {
        if (IsOpen(tile)) return;
        for (const Step side : kSides) {
            const Tile beyond = layout.At(x + side.x, z + side.z);
            if (!IsOpen(beyond)) continue;
            const float depth = beyond == Tile::Pit ? kPitDepth : kFoundationDepth;
            AddSide(mesh, x, z, side, -depth, 0, Grey(0.55f), Grey(0.85f));
        }
    });
    return mesh;
}

Mesh PitMesh(const LevelLayout& layout) {
    Mesh bottom, kerbs;
    ForEachTile(layout, [&](int x, int z, Tile tile) {
        if (tile != Tile::Pit) return;
        AddFlatTile(bottom, x, z, -kPitDepth, [&](int cx, int cz) {
            int ground = 0;
            for (int dx = -1; dx <= 0; ++dx)
                for (int dz = -1; dz <= 0; ++dz) ground += !IsOpen(layout.At(cx + dx, cz + dz));
            return 1 - 0.15f * static_cast<float>(ground);
        });
        for (const Step side : kSides) {
            if (IsOpen(layout.At(x + side.x, z + side.z)) || IsSolid(layout.At(x + side.x, z + side.z)))
                continue;
            const float reach = (1 - kKerbWidth) / 2;
            const Vec3 size =
                side.x ? Vec3{kKerbWidth, kKerbHeight * 2, 1} : Vec3{1, kKerbHeight * 2, kKerbWidth};
            kerbs.Add(shapes::Box(size),
                      Vec3{static_cast<float>(x) + 0.5f + static_cast<float>(side.x) * reach, 0,
                           static_cast<float>(z) + 0.5f + static_cast<float>(side.z) * reach});
        }
    });
    kerbs.submeshes.insert(kerbs.submeshes.begin(), std::vector<uint32_t>{});
    return bottom.Add(kerbs);
}

}  // namespace game
