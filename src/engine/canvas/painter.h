#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Texture;

// One corner as the canvas's shader reads it.
struct CanvasVertex {
    enum Kind : uint8_t { Shape, Icon, Letter, Picture };

    Vec3 position;  // in the world
    Vec2 coord;     // Shape: canvas units from its middle; else a place in the texture
    // Shape: half width, half height, corner radius, softness; Letter: edge, softness, Over::edge.
    Vec4 shape;
    // Shape: it is shifted by this and cut off at its own edge, as a bar that fills; Letter: Over::away.
    Vec2 slide;
    uint32_t color;    // red in the lowest byte
    uint32_t outline;  // colour
    float outlineWidth;
    Kind kind;
    uint8_t mask;  // number of the mask it is cut off by; 0 for none
    uint16_t unused = 0;
};

// What one graphic draws.
struct PaintedGraphic {
    std::vector<CanvasVertex> corners;
    std::vector<uint8_t> fans;         // how many of the corners make each convex piece
    const Texture* picture = nullptr;  // the texture of its corners of the kind Picture

    // What it was painted for; it is painted again when something differs.
    uint32_t poseVersion = ~0u;
    Vec2 size{0};
    Vec2 wayToGo{0};  // see RectTransform::WayToGo
    Color color;      // the graphic's own
    Color tint;       // on everything it draws
    uint8_t mask = 0;
};

// Where a graphic draws itself, in its rectangle's own space: canvas units, the pivot at (0, 0), y up.
// Everything it draws is faded by its own alpha and by that of the groups above it.
class CanvasPainter {
public:
    CanvasPainter(PaintedGraphic& target, Rect box, const Mat4& toWorld);

    const Rect& Box() const { return box_; }
    float Alpha() const { return target_.tint.a; }  // of everything it draws

    struct Surface {
        float radius = 0;
        float softness = 0;  // how far the edge is blurred, to each side of it; 0: sharp
        Color top = kWhite, bottom = kWhite;
        float outline = 0;  // width, inside the edge
        Color outlineColor = kBlack;
        Vec2 slide{0};
    };
    void RoundRect(const Rect& box, const Surface& surface);
    // `part` is the part of the texture to show, 0 to 1, from its upper left corner. Without a texture the
    // atlas of icons is used.
    void Picture(const Rect& box, const Rect& part, const Texture* texture, Color color = kWhite);
    // A letter of the GlyphAtlas; `edge` is the distance that counts as its edge. `Over` describes the same
    // letter in the layer that is drawn on top, equally opaque: what that layer covers is left out here, so
    // that it doesn't shine through.
    struct Over {
        float edge = 0;  // the distance that counts as its edge; 0 without such a layer
        Vec2 away{0};    // its offset, in fractions of the texture's size
    };
    void Letter(const Rect& box, const Rect& part, float edge, float softness, Color color, Over over);

    // Until EndCut, only this part of what is drawn stays: a sector of a clock, from the top, around the
    // middle of the box; or what lies inside a rectangle.
    void CutSector(float part, bool clockwise);
    void CutBox(const Rect& box);
    void EndCut() { cuts_.clear(); }

private:
    struct Quad;
    void Add(const Quad& quad);
    void AddPolygon(const Quad& quad, std::span<const Vec2> points);

    PaintedGraphic& target_;
    Rect box_;
    Mat4 toWorld_;
    std::vector<std::vector<Vec2>> cuts_;  // convex pieces, anticlockwise; what is drawn is cut to each
};

}  // namespace engine
