#include "engine/canvas/canvas_renderer.h"

#include <cstddef>

#include "engine/canvas/button.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_shader.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/icon_atlas.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/rect_parts.h"
#include "engine/core/log.h"
#include "engine/render/drawing/gpu_geometry.h"
#include "engine/render/drawing/gpu_program.h"
#include "engine/render/glyph_atlas.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

std::vector<VertexValue> VertexLayout() {
    using enum VertexValue::Type;
    return {{0, 3, Float, offsetof(CanvasVertex, position)},
            {1, 2, Float, offsetof(CanvasVertex, coord)},
            {2, 4, Float, offsetof(CanvasVertex, shape)},
            {3, 2, Float, offsetof(CanvasVertex, slide)},
            {4, 4, UnitByte, offsetof(CanvasVertex, color)},
            {5, 4, UnitByte, offsetof(CanvasVertex, outline)},
            {6, 1, Float, offsetof(CanvasVertex, outlineWidth)},
            {7, 2, UnitByte, offsetof(CanvasVertex, kind)}};
}

Mat4 DrawnPlace(const SceneObject& object, Vec2 wayToGo) {
    Mat4 place = object.LocalToWorld();
    place[3] -= Vec4(wayToGo, 0, 0);
    return place;
}

Color Times(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

}  // namespace

CanvasRenderer::CanvasRenderer()
    : program_(std::make_unique<GpuProgram>("canvas", kCanvasVertexShader, kCanvasFragmentShader)),
      geometry_(
          std::make_unique<GpuGeometry>(VertexLayout(), sizeof(CanvasVertex), GpuGeometry::Use::Streamed)) {}
CanvasRenderer::~CanvasRenderer() = default;

void CanvasRenderer::Draw(const std::vector<Canvas*>& canvases, const Mat4& projection) {
    shown_.clear();
    changed_ = geometry_->Empty();
    paintedAgain_ = 0;
    masks_.clear();
    for (const Canvas* canvas : canvases) Walk(canvas->Object(), {kWhite, 0});
    if (changed_ || shown_ != shownBefore_) Send();
    shownBefore_ = shown_;
    if (batches_.empty() || !program_->Use()) return;

    program_->Set("projection", projection);
    program_->Set("icons", 0, &IconAtlas::Shared().Picture());
    program_->Set("letters", 1, &GlyphAtlas::Shared().Picture());
    program_->Set("letterTexels", GlyphAtlas::Shared().Picture().Size());
    program_->Set("letterReach", GlyphAtlas::kReach * GlyphAtlas::kPixelsPerEm);
    static_assert(sizeof(MaskShape) == 3 * sizeof(Vec4));
    if (!masks_.empty()) program_->Set("masks", &masks_.front().x, static_cast<int>(masks_.size()) * 3);
    for (const Batch& batch : batches_) {
        program_->Set("picture", 2, const_cast<Texture*>(batch.picture));
        geometry_->Draw(batch.first, batch.count);
    }
}

void CanvasRenderer::Walk(const SceneObject& object, Inherited inherited) {
    if (!object.ActiveSelf()) return;
    if (RectTransform* rect = object.Rectangle()) {
        if (const CanvasGroup* group = RectParts::GroupOn(*rect); group && group->Enabled())
            inherited.tint.a *= Clamp01(group->alpha);
        if (inherited.tint.a <= 0) return;
        inherited.wayToGo += RectParts::WayToGo(*rect);
        if (const Button* button = RectParts::ButtonOn(*rect); button && !button->Interactable())
            inherited.tint = Times(inherited.tint, button->disabledTint);
        if (const Mask* mask = RectParts::MaskOn(*rect); mask && mask->Enabled())
            inherited.mask = AddMask(object, inherited);
        if (const Graphic* graphic = RectParts::GraphicOn(*rect); graphic && graphic->Enabled())
            Collect(object, inherited);
    }
    for (const SceneObject* child : object.Children()) Walk(*child, inherited);
}

void CanvasRenderer::Collect(const SceneObject& object, const Inherited& inherited) {
    RectTransform& rect = *object.Rectangle();
    Graphic& graphic = *RectParts::GraphicOn(rect);
    Color tint = inherited.tint;
    tint.a *= graphic.color.a;
    if (tint.a <= 0) return;

    if (!graphic.painted_) graphic.painted_ = std::make_unique<PaintedGraphic>();
    PaintedGraphic& painted = *graphic.painted_;
    if (painted.poseVersion != object.PoseVersion() || painted.size != rect.Size() ||
        painted.wayToGo != inherited.wayToGo || painted.tint != tint || painted.color != graphic.color ||
        painted.mask != inherited.mask || graphic.Changed()) {
        painted.poseVersion = object.PoseVersion();
        painted.size = rect.Size();
        painted.wayToGo = inherited.wayToGo;
        painted.tint = tint;
        painted.color = graphic.color;
        painted.mask = inherited.mask;
        painted.picture = nullptr;
        painted.corners.clear();
        painted.fans.clear();
        CanvasPainter painter(painted, rect.LocalRect(), DrawnPlace(object, inherited.wayToGo));
        Guarded([&] { graphic.Paint(painter); }, [&] { return TypeName(typeid(graphic)) + " when painted"; });
        changed_ = true;
        ++paintedAgain_;
    }
    if (!painted.corners.empty()) shown_.push_back(&painted);
}

uint8_t CanvasRenderer::AddMask(const SceneObject& object, const Inherited& inherited) {
    if (masks_.size() == kMaxMasks) return inherited.mask;
    RectTransform& rect = *object.Rectangle();
    const Mask& mask = *RectParts::MaskOn(rect);
    const Vec2 half = rect.Size() * 0.5f;
    const Vec2 middle = rect.LocalRect().Center();
    Mat4 toWorld = DrawnPlace(object, inherited.wayToGo);
    toWorld[2] = Vec4(glm::cross(Vec3(toWorld[0]), Vec3(toWorld[1])), 0);  // a mask is flat
    const Mat4 rows = glm::transpose(glm::inverse(toWorld));
    const float lies = static_cast<float>(inherited.mask) + 0.5f;
    masks_.push_back({rows[0] - Vec4(0, 0, 0, middle.x),
                      rows[1] - Vec4(0, 0, 0, middle.y),
                      {half, std::min({mask.radius, half.x, half.y}), mask.inverse ? -lies : lies}});
    return static_cast<uint8_t>(masks_.size());
}

void CanvasRenderer::Send() {
    corners_.clear();
    indices_.clear();
    batches_.clear();
    for (const PaintedGraphic* painted : shown_) {
        // A batch shows one picture beside the atlases, which all can share.
        if (batches_.empty() ||
            (painted->picture && batches_.back().picture && painted->picture != batches_.back().picture))
            batches_.push_back({nullptr, static_cast<int>(indices_.size()), 0});
        Batch& batch = batches_.back();
        if (painted->picture) batch.picture = painted->picture;

        auto first = static_cast<uint32_t>(corners_.size());
        corners_.insert(corners_.end(), painted->corners.begin(), painted->corners.end());
        for (const uint8_t size : painted->fans) {
            for (uint32_t i = 2; i < size; ++i)
                indices_.insert(indices_.end(), {first, first + i - 1, first + i});
            first += size;
        }
        batch.count = static_cast<int>(indices_.size()) - batch.first;
    }
    geometry_->SetVertices(corners_);
    geometry_->SetIndices(indices_);
}

}  // namespace engine
