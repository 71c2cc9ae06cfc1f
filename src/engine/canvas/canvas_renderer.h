#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/canvas/painter.h"

namespace engine {

class Canvas;
class GpuGeometry;
class GpuProgram;
class SceneObject;

// Draws canvases, one above the other, in as few calls as it can: shapes, icons and letters go together. A
// graphic is painted again only when it changed, and nothing is sent while the picture stays the same.
class CanvasRenderer {
public:
    CanvasRenderer();
    ~CanvasRenderer();

    void Draw(const std::vector<Canvas*>& canvases, const Mat4& projection);
    int DrawCalls() const { return static_cast<int>(batches_.size()); }
    int PaintedAgain() const { return paintedAgain_; }  // graphics, for the last picture

private:
    static constexpr int kMaxMasks = 64;

    struct Inherited {
        Color tint;
        uint8_t mask = 0;
        Vec2 wayToGo{0};  // see RectTransform::WayToGo
    };
    // A rectangle that cuts off what is drawn: how a point of the world lies in it, and its shape.
    struct MaskShape {
        Vec4 x{0}, y{0};  // matrix rows: a point of the world to canvas units from the middle
        Vec4 shape{0};  // half width, half height, corner radius, and the mask it lies in; negative: inverse
        bool operator==(const MaskShape&) const = default;
    };
    struct Batch {
        const Texture* picture;
        int first, count;  // indices
    };

    void Walk(const SceneObject& object, Inherited inherited);
    void Collect(const SceneObject& object, const Inherited& inherited);
    uint8_t AddMask(const SceneObject& object, const Inherited& inherited);
    void Send();

    std::unique_ptr<GpuProgram> program_;
    std::unique_ptr<GpuGeometry> geometry_;
    std::vector<const PaintedGraphic*> shown_, shownBefore_;
    std::vector<MaskShape> masks_;
    std::vector<CanvasVertex> corners_;
    std::vector<uint32_t> indices_;
    std::vector<Batch> batches_;
    bool changed_ = false;
    int paintedAgain_ = 0;
};

}  // namespace engine
