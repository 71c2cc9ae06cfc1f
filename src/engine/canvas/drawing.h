#pragma once
#include <functional>
#include <vector>

#include "engine/math/math.h"
#include "engine/render/picture.h"

namespace engine {

// An outline of lines and curves; y is up.
class Contour {
public:
    Contour& MoveTo(float x, float y);
    Contour& LineTo(float x, float y);
    Contour& CurveTo(float cx1, float cy1, float cx2, float cy2, float x, float y);
    Contour& Close();
    Contour& Add(const Contour& other);   // where the two overlap there is a hole
    Contour& Hole(const Contour& other);  // cut out of what was added so far, and must lie inside it

    Contour Moved(float x, float y) const;
    Contour Scaled(float factor, Vec2 about = Vec2(50)) const;
    Contour Turned(float degrees, Vec2 about = Vec2(50)) const;  // clockwise
    Contour Mirrored(float x = 50) const;                        // left and right

    static Contour Circle(float x, float y, float radius) { return Ellipse(x, y, radius, radius); }
    static Contour Ellipse(float x, float y, float radiusX, float radiusY);
    static Contour RoundRect(float x, float y, float width, float height, float radius);
    static Contour Polygon(const std::vector<Vec2>& points, float rounding = 0);
    static Contour Star(float x, float y, int points, float outer, float inner, float rounding = 0);

private:
    friend class Drawing;
    enum class Step : char { Move, Line, Curve, Close };
    Contour Changed(auto change) const;

    std::vector<Step> steps_;
    std::vector<Vec2> points_;
};

// A picture made of contours, one over the other. Both axes run from 0 to 100, at any size in pixels.
class Drawing {
public:
    explicit Drawing(int pixels);  // width and height

    // Contours and rims are smaller from now on, around this point: for drawings that leave a rim no room.
    void Shrink(float factor, Vec2 about = Vec2(50)) { shrunk_ = factor, about_ = about; }
    void Fill(const Contour& contour, Color color) { Fill(contour, color, color); }
    // The colour runs from the contour's upper end to its lower.
    void Fill(const Contour& contour, Color top, Color bottom);
    void Stroke(const Contour& contour, float width, Color color);
    void Erase(const Contour& contour);
    // A colour for each place; it is asked for once a pixel, for its middle.
    void Paint(const std::function<Color(Vec2)>& color);
    // White light: how much of it falls on each place, 0 to 1.
    void Shine(const std::function<float(Vec2)>& strength);
    // Until EndClip, contours are filled, stroked and erased only inside this one.
    void Clip(const Contour& contour);
    void EndClip() { clip_.clear(); }
    // Puts another drawing on top of this one, pixel by pixel, with its middle at this place.
    void Add(const Drawing& other, Vec2 middle);
    int Pixels() const { return picture_.width; }
    // A rim of one colour around everything drawn so far.
    void Rim(float width, Color color);

    // The finished picture. Transparent pixels beside an edge get its colour, so that no edge turns dark when
    // the picture is shown smaller.
    Picture Finish() const;

private:
    struct Coverage;
    Coverage Cover(const Contour& contour, float strokeWidth) const;
    void Blend(int x, int y, Color color, float coverage);

    Picture picture_;
    std::vector<uint8_t> clip_;
    float shrunk_ = 1;
    Vec2 about_{50};
};

}  // namespace engine
