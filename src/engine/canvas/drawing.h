#pragma once
#include <memory>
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
    Contour& Add(const Contour& other);  // a hole where it runs the other way round
    Contour Reversed() const;
    Contour Moved(float x, float y) const;
    Contour Scaled(float factor, Vec2 about = Vec2(50)) const;
    Contour Turned(float degrees, Vec2 about = Vec2(50)) const;  // clockwise

    static Contour Circle(float x, float y, float radius);
    static Contour Ellipse(float x, float y, float radiusX, float radiusY);
    static Contour RoundRect(float x, float y, float width, float height, float radius);
    static Contour Polygon(const std::vector<Vec2>& points, float rounding = 0);
    static Contour Star(float x, float y, int points, float outer, float inner, float rounding = 0);

private:
    friend class Drawing;
    enum class Step : char { Move, Line, Curve, Close };
    std::vector<Step> steps_;
    std::vector<Vec2> points_;
};

// A picture of 100 x 100 units made of filled and stroked paths, one over the other.
class Drawing {
public:
    explicit Drawing(int pixels);  // of its width and height
    ~Drawing();

    void Fill(const Contour& path, Color color) { Fill(path, color, color); }
    void Fill(const Contour& path, Color top, Color bottom);  // runs from the path's upper end to its lower
    void Stroke(const Contour& path, float width, Color color);
    // Draws only inside this path until it is called again; an empty path ends it.
    void Clip(const Contour& path);
    // Gives everything drawn so far a border of one colour.
    void Border(float width, Color color);

    const Picture& Result() const { return picture_; }

private:
    struct Rasterizer;
    void Cover(const Contour& path, float stroke, Color top, Color bottom);

    Picture picture_;
    std::vector<uint8_t> clip_;
    std::unique_ptr<Rasterizer> rasterizer_;
};

}  // namespace engine
