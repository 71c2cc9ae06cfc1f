#include "engine/render/drawing/draw_list.h"

#include <algorithm>
#include <bit>

#include "engine/render/material.h"
#include "engine/render/renderer.h"

namespace engine {
namespace {
constexpr float kSmallestGround = 3;       // metres
constexpr int kFirst = -512, kLast = 511;  // orders within a pass

uint64_t SortKey(DrawList::Pass pass, int order, uint64_t rest) {
    return static_cast<uint64_t>(pass) << 62 |
           static_cast<uint64_t>(std::clamp(order, kFirst, kLast) - kFirst) << 52 |
           (rest & ((1ull << 52) - 1));
}

// Sorts far things first. The bits of positive floats sort like whole numbers.
uint64_t Farness(float distance) {
    const float positive = std::max(distance + 1000, 0.0f);
    return 0xffffffffull - std::bit_cast<uint32_t>(positive);
}

float Packed(Color color) {
    const auto byte = [](float value) { return std::floor(Clamp01(value) * 255 + 0.5f); };
    return byte(color.r) + byte(color.g) * 256 + byte(color.b) * 65536;
}

}  // namespace

void DrawList::Begin(const CameraView& view, float part) {
    static uint32_t lastPicture = 0;
    picture_ = ++lastPicture;
    view_ = view;
    part_ = part;
    lowest_ = 1e9f;
    items_.clear();
    places_.clear();
    states_.clear();
    materials_.clear();
    vertices_.clear();
    indices_.clear();
}

bool DrawList::Sees(const Bounds& bounds, bool castsShadow) const {
    return view_.Sees(bounds.Center(), glm::length(bounds.Size()) * 0.5f, castsShadow);
}

// --- materials

// For a material that this picture has used only with a texture other than its own.
static constexpr uint16_t kNoState = 0xffff;

DrawList::Worn DrawList::Wear(const Material& material, Texture* texture) {
    const Shader& shader = material.GetShader();
    const Pass pass = shader.blend_ != Shader::Blend::None ? Pass::SeenThrough
                      : shader.throughWalls_               ? Pass::ThroughWalls
                                                           : Pass::Solid;
    Material::Drawn& drawn = material.drawn_;
    const bool known = drawn.picture == picture_;
    if (!known) {
        drawn.picture = picture_;
        drawn.state = kNoState;
        drawn.firstRow = static_cast<float>(materials_.size());
        materials_.resize(materials_.size() + shader.numbers_ / 4, Vec4(0));
    }
    if (known && !texture && drawn.state != kNoState) return {drawn.firstRow, drawn.state, pass};

    State state{&shader, {}};
    float* numbers = materials_.empty() ? nullptr : &materials_[static_cast<size_t>(drawn.firstRow)].x;
    for (const Shader::Property& property : shader.Properties()) {
        const Material::Value* value = material.Find(property.id);
        if (property.type == PropertyType::Texture) {
            if (property.place < static_cast<int>(state.textures.size()))
                state.textures[property.place] = value ? value->texture.get() : nullptr;
            continue;
        }
        if (known) continue;
        const Vec4 set = value ? value->numbers : property.initial;
        const bool four = property.type == PropertyType::Color || property.type == PropertyType::Vector;
        std::copy_n(&set.x, four ? 4 : 1, numbers + property.place);
    }
    static const PropertyId kMainTexture("_MainTex");
    if (texture)
        if (const Shader::Property* main = shader.FindProperty(kMainTexture))
            state.textures[main->place] = texture;

    const auto same = std::ranges::find(states_, state);
    const auto number = static_cast<uint16_t>(same - states_.begin());
    if (same == states_.end()) states_.push_back(state);
    if (!texture) drawn.state = number;
    return {drawn.firstRow, number, pass};
}

// --- adding

void DrawList::AddMesh(const Renderer& renderer, const Material& material, const MeshUse& use,
                       std::span<const Mat4> places, const Bounds& bounds) {
    Worn worn = Wear(material, nullptr);
    if (use.additional && worn.pass != Pass::SeenThrough) worn.pass = Pass::Coat;
    if (!renderer.countsAsWall && worn.pass == Pass::Solid) worn.pass = Pass::Coat;
    const bool solid = worn.pass != Pass::SeenThrough;
    const bool mirrored = glm::determinant(glm::mat3(places.front())) < 0;
    const bool castsShadow = solid && !use.additional && renderer.castsShadows;
    const uint64_t look = static_cast<uint64_t>(worn.state) << 1 | (mirrored ? 1 : 0);
    const uint64_t rest =
        solid ? look << 34 | (castsShadow ? 1ull << 33 : 0) |
                    (static_cast<uint64_t>(use.geometry.Number()) & 0xffffff) << 8 |
                    static_cast<uint64_t>(use.submesh + 1)
              : Farness(glm::dot(bounds.Center() - view_.position, view_.forward)) << 20 | look;
    const int order = material.GetShader().blend_ == Shader::Blend::Hide ? kFirst : use.additional ? 1 : 0;
    items_.push_back({SortKey(worn.pass, order, rest), &use.geometry, use.submesh, use.batchPart,
                      static_cast<int>(places_.size()), static_cast<int>(places.size()), 0, 0,
                      Vec4(worn.firstRow, Packed(use.tint), use.tint.a, renderer.receivesShadows ? 1 : 0),
                      worn.state, worn.pass, castsShadow, mirrored});
    for (const Mat4& place : places) {
        const Mat4 rows = glm::transpose(place);
        places_.push_back({rows[0], rows[1], rows[2]});
    }
    // The shadow map covers the ground from the lowest on. Things that receive no shadow, such as far
    // scenery, don't need it, and small ones may stand below the ground.
    const Vec3 size = bounds.Size();
    if (solid && renderer.receivesShadows && std::max(size.x, size.z) > kSmallestGround)
        lowest_ = std::min(lowest_, bounds.max.y);
}

void DrawList::BeginShape(const Material& material, Vec3 middle, int order, Texture* texture) {
    const Worn worn = Wear(material, texture);
    const uint64_t rest = Farness(glm::dot(middle - view_.position, view_.forward)) << 20 | worn.state;
    items_.push_back({SortKey(Pass::SeenThrough, order, rest), nullptr, 0, -1, 0, 0,
                      static_cast<int>(indices_.size()), 0, Vec4(worn.firstRow, 0xffffff, 1, 1), worn.state,
                      Pass::SeenThrough, false, false});
}

void DrawList::AddTriangles(std::span<const Corner> corners, std::span<const uint32_t> indices) {
    const auto first = static_cast<uint32_t>(vertices_.size());
    static const uint32_t kUpwards = MeshVertex::PackNormal(kUp);
    for (const Corner& corner : corners)
        vertices_.push_back({corner.position, kUpwards, corner.uv, MeshVertex::PackColor(corner.color)});
    for (const uint32_t index : indices) indices_.push_back(first + index);
    items_.back().indexCount += static_cast<int>(indices.size());
}

void DrawList::AddQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    static constexpr uint32_t kIndices[] = {0, 1, 2, 0, 2, 3};
    const Corner corners[] = {a, b, c, d};
    AddTriangles(corners, kIndices);
}

// --- sorting, and joining what is alike

void DrawList::Sort() {
    order_.clear();
    for (uint32_t i = 0; i < items_.size(); ++i) order_.emplace_back(items_[i].key, i);
    std::ranges::sort(order_);
    runs_.clear();
    rows_.clear();
    batchRows_.clear();
    parts_.counts.clear();
    parts_.offsets.clear();
    sortedIndices_.clear();
    for (const auto& [key, number] : order_) {
        const Item& item = items_[number];
        if (runs_.empty() || !Extend(runs_.back(), item)) AddRun(item);
    }
}

void DrawList::AddRow(const Item& item, const Place& place) {
    rows_.insert(rows_.end(), {place.x, place.y, place.z, item.drawn});
}

// The first place of a static batch. The batch has a place for each of its meshes, seen or not, since a
// vertex finds its place by its mesh's number.
int DrawList::BatchRows(const Item& item) {
    for (const auto& [geometry, first] : batchRows_)
        if (geometry == item.geometry) return first;
    const int first = static_cast<int>(rows_.size() / 4);
    rows_.resize(rows_.size() + static_cast<size_t>(item.geometry->MeshCount()) * 4);
    batchRows_.emplace_back(item.geometry, first);
    return first;
}

bool DrawList::Extend(Run& run, const Item& item) {
    if (run.pass != item.pass || run.state != item.state || run.geometry != item.geometry ||
        run.castsShadow != item.castsShadow || run.mirrored != item.mirrored)
        return false;
    if (!item.geometry) {
        AddLoose(item, run.instances++);
        run.range.count += item.indexCount;
        return true;
    }
    if ((item.batchPart >= 0) != (run.partCount > 0)) return false;
    if (item.batchPart >= 0) {
        const MeshGeometry::Range range = item.geometry->Submesh(0, item.batchPart);
        const Place& place = places_[item.firstPlace];
        Vec4* row = &rows_[static_cast<size_t>(run.firstPlace + item.batchPart) * 4];
        row[0] = place.x, row[1] = place.y, row[2] = place.z, row[3] = item.drawn;
        // Neighbours in the batch become one range.
        const auto offset = static_cast<size_t>(range.first) * 4;
        const size_t end =
            reinterpret_cast<size_t>(parts_.offsets.back()) + static_cast<size_t>(parts_.counts.back()) * 4;
        if (offset == end) {
            parts_.counts.back() += range.count;
        } else {
            parts_.counts.push_back(range.count);
            parts_.offsets.push_back(reinterpret_cast<const void*>(offset));
            ++run.partCount;
        }
        return true;
    }
    const MeshGeometry::Range range =
        item.submesh < 0 ? item.geometry->Everything() : item.geometry->Submesh(item.submesh);
    if (run.range.first != range.first || run.range.count != range.count) return false;
    for (int i = 0; i < item.placeCount; ++i) AddRow(item, places_[item.firstPlace + i]);
    ++run.instances;
    return true;
}

void DrawList::AddRun(const Item& item) {
    Run run{
        item.pass, item.castsShadow, item.mirrored, item.state, item.geometry, 0, item.placeCount, 0, {}, 0,
        0};
    run.firstPlace = static_cast<int>(rows_.size() / 4);
    if (!item.geometry) {
        run.range.first = static_cast<int>(sortedIndices_.size());
    } else if (item.batchPart >= 0) {
        run.firstPlace = BatchRows(item);
        run.instances = 1;
        run.firstPart = static_cast<int>(parts_.counts.size());
        run.partCount = 1;
        // An empty range, which Extend lengthens.
        const MeshGeometry::Range range = item.geometry->Submesh(0, item.batchPart);
        parts_.counts.push_back(0);
        parts_.offsets.push_back(reinterpret_cast<const void*>(static_cast<size_t>(range.first) * 4));
    } else {
        run.range = item.submesh < 0 ? item.geometry->Everything() : item.geometry->Submesh(item.submesh);
    }
    runs_.push_back(run);
    Extend(runs_.back(), item);
}

void DrawList::AddLoose(const Item& item, int place) {
    static const Place kNowhereElse{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};
    AddRow(item, kNowhereElse);
    for (int i = 0; i < item.indexCount; ++i) {
        const uint32_t index = indices_[item.firstIndex + i];
        sortedIndices_.push_back(index);
        vertices_[index].place = place;
    }
}

}  // namespace engine
