#include "engine/canvas/drawing.h"

#include <ft2build.h>
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <functional>

#include "engine/text/font_face.h"

namespace engine {

// --- contours

Contour& Contour::MoveTo(float x, float y) {
    steps_.push_back(Step::Move);
    points_.push_back({x, y});
    return *this;
}
Contour& Contour::LineTo(float x, float y) {
    steps_.push_back(Step::Line);
    points_.push_back({x, y});
    return *this;
}
Contour& Contour::CurveTo(float cx1, float cy1, float cx2, float cy2, float x, float y) {
    steps_.push_back(Step::Curve);
    points_.insert(points_.end(), {{cx1, cy1}, {cx2, cy2}, {x, y}});
    return *this;
}
Contour& Contour::Close() {
    steps_.push_back(Step::Close);
    return *this;
}
Contour& Contour::Add(const Contour& other) {
    steps_.insert(steps_.end(), other.steps_.begin(), other.steps_.end());
    points_.insert(points_.end(), other.points_.begin(), other.points_.end());
    return *this;
}
// Contours are filled where an odd number of them lies around a point.
Contour& Contour::Hole(const Contour& other) { return Add(other); }

Contour Contour::Changed(auto change) const {
    Contour result = *this;
    for (Vec2& point : result.points_) point = change(point);
    return result;
}
Contour Contour::Moved(float x, float y) const {
    return Changed([=](Vec2 p) { return p + Vec2(x, y); });
}
Contour Contour::Scaled(float factor, Vec2 about) const {
    return Changed([=](Vec2 p) { return about + (p - about) * factor; });
}
Contour Contour::Turned(float degrees, Vec2 about) const {
    const float sine = std::sin(Radians(degrees)), cosine = std::cos(Radians(degrees));
    return Changed([=](Vec2 p) {
        const Vec2 d = p - about;
        return about + Vec2(d.x * cosine + d.y * sine, d.y * cosine - d.x * sine);
    });
}
Contour Contour::Mirrored(float x) const {
    return Changed([=](Vec2 p) { return Vec2(2 * x - p.x, p.y); });
}

Contour Contour::Ellipse(float x, float y, float rx, float ry) {
    constexpr float k = 0.5522848f;  // makes a curve a quarter of a circle
    return Contour()
        .MoveTo(x + rx, y)
        .CurveTo(x + rx, y + ry * k, x + rx * k, y + ry, x, y + ry)
        .CurveTo(x - rx * k, y + ry, x - rx, y + ry * k, x - rx, y)
        .CurveTo(x - rx, y - ry * k, x - rx * k, y - ry, x, y - ry)
        .CurveTo(x + rx * k, y - ry, x + rx, y - ry * k, x + rx, y)
        .Close();
}

Contour Contour::RoundRect(float x, float y, float width, float height, float radius) {
    return Polygon({{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}}, radius);
}

Contour Contour::Polygon(const std::vector<Vec2>& points, float rounding) {
    Contour contour;
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i) {
        const Vec2 corner = points[i];
        const Vec2 before = points[(i + count - 1) % count] - corner,
                   after = points[(i + 1) % count] - corner;
        const float most = std::min(glm::length(before), glm::length(after)) / 2;
        const Vec2 in = corner + Normalized(before) * std::min(rounding, most);
        const Vec2 out = corner + Normalized(after) * std::min(rounding, most);
        if (i == 0) {
            contour.MoveTo(in.x, in.y);
        } else {
            contour.LineTo(in.x, in.y);
        }
        if (rounding > 0) {
            const Vec2 a = glm::mix(in, corner, 0.55f), b = glm::mix(out, corner, 0.55f);
            contour.CurveTo(a.x, a.y, b.x, b.y, out.x, out.y);
        }
    }
    return contour.Close();
}

Contour Contour::Star(float x, float y, int points, float outer, float inner, float rounding) {
    std::vector<Vec2> corners;
    for (int i = 0; i < points * 2; ++i) {
        const float angle = kPi * static_cast<float>(i) / static_cast<float>(points);
        const float radius = i % 2 == 0 ? outer : inner;
        corners.push_back({x + std::sin(angle) * radius, y + std::cos(angle) * radius});
    }
    return Polygon(corners, rounding);
}

// --- drawing

// How much of each pixel a contour covers, from the lowest row up.
struct Drawing::Coverage {
    std::vector<uint8_t> pixels;
    float top = 0, bottom = 0;  // rows of the contour's ends
};

Drawing::Drawing(int pixels) : picture_(pixels, pixels) {}

Drawing::Coverage Drawing::Cover(const Contour& contour, float strokeWidth) const {
    const int size = picture_.width;
    const float scale = static_cast<float>(size) / 100 * 64;  // to the rasteriser's 64ths of a pixel
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;
    const auto add = [&](Vec2 p, char tag) {
        points.push_back({std::lround(p.x * scale), std::lround(p.y * scale)});
        tags.push_back(tag);
    };
    const auto endContour = [&] {
        const size_t first = ends.empty() ? 0 : static_cast<size_t>(ends.back()) + 1;
        if (points.size() > first) ends.push_back(static_cast<short>(points.size() - 1));
    };
    const Vec2* next = contour.points_.data();
    for (const Contour::Step step : contour.steps_) {
        switch (step) {
            case Contour::Step::Move:
                endContour(), add(*next++, FT_CURVE_TAG_ON);
                break;
            case Contour::Step::Line:
                add(*next++, FT_CURVE_TAG_ON);
                break;
            case Contour::Step::Curve:
                add(*next++, FT_CURVE_TAG_CUBIC);
                add(*next++, FT_CURVE_TAG_CUBIC);
                add(*next++, FT_CURVE_TAG_ON);
                break;
            case Contour::Step::Close:
                endContour();
                break;
        }
    }
    const bool open = !contour.steps_.empty() && contour.steps_.back() != Contour::Step::Close;
    endContour();

    FT_Outline outline{static_cast<short>(ends.size()),
                       static_cast<short>(points.size()),
                       points.data(),
                       tags.data(),
                       ends.data(),
                       FT_OUTLINE_EVEN_ODD_FILL};
    std::vector<FT_Vector> strokePoints;
    std::vector<char> strokeTags;
    std::vector<short> strokeEnds;
    if (strokeWidth > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(FontLibrary(), &stroker);
        FT_Stroker_Set(stroker, std::lround(strokeWidth / 2 * scale), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Stroker_ParseOutline(stroker, &outline, open);
        FT_UInt pointCount = 0, contourCount = 0;
        FT_Stroker_GetCounts(stroker, &pointCount, &contourCount);
        strokePoints.resize(pointCount);
        strokeTags.resize(pointCount);
        strokeEnds.resize(contourCount);
        outline = {0, 0, strokePoints.data(), strokeTags.data(), strokeEnds.data(), 0};
        FT_Stroker_Export(stroker, &outline);
        FT_Stroker_Done(stroker);
    }

    Coverage result;
    result.pixels.resize(static_cast<size_t>(size) * size);
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    result.top = static_cast<float>(box.yMax) / 64;
    result.bottom = static_cast<float>(box.yMin) / 64;
    FT_Bitmap bitmap{};
    bitmap.rows = bitmap.width = static_cast<unsigned>(size);
    bitmap.pitch = -size;  // the lowest row first
    bitmap.buffer = result.pixels.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(FontLibrary(), &outline, &bitmap);
    if (!clip_.empty())
        for (size_t i = 0; i < clip_.size(); ++i)
            result.pixels[i] = static_cast<uint8_t>(result.pixels[i] * clip_[i] / 255);
    return result;
}

void Drawing::Blend(int x, int y, Color color, float coverage) {
    const float alpha = color.a * coverage;
    if (alpha <= 0) return;
    uint8_t* pixel = picture_.At(x, picture_.height - 1 - y);
    const float below = static_cast<float>(pixel[3]) / 255 * (1 - alpha);
    const float whole = alpha + below;
    const float parts[] = {color.r, color.g, color.b};
    for (int i = 0; i < 3; ++i)
        pixel[i] = static_cast<uint8_t>(std::lround((parts[i] * 255 * alpha + pixel[i] * below) / whole));
    pixel[3] = static_cast<uint8_t>(std::lround(whole * 255));
}

void Drawing::Fill(const Contour& contour, Color top, Color bottom) {
    const Coverage coverage = Cover(contour, 0);
    const float height = std::max(coverage.top - coverage.bottom, 1.0f);
    for (int y = 0; y < picture_.height; ++y) {
        const Color color =
            Lerp(bottom, top, Clamp01((static_cast<float>(y) + 0.5f - coverage.bottom) / height));
        for (int x = 0; x < picture_.width; ++x)
            Blend(x, y, color, coverage.pixels[static_cast<size_t>(y) * picture_.width + x] / 255.0f);
    }
}

void Drawing::Stroke(const Contour& contour, float width, Color color) {
    const Coverage coverage = Cover(contour, width);
    for (int y = 0; y < picture_.height; ++y)
        for (int x = 0; x < picture_.width; ++x)
            Blend(x, y, color, coverage.pixels[static_cast<size_t>(y) * picture_.width + x] / 255.0f);
}

void Drawing::Erase(const Contour& contour) {
    const Coverage coverage = Cover(contour, 0);
    for (int y = 0; y < picture_.height; ++y) {
        for (int x = 0; x < picture_.width; ++x) {
            uint8_t& alpha = picture_.At(x, picture_.height - 1 - y)[3];
            alpha = static_cast<uint8_t>(
                alpha * (255 - coverage.pixels[static_cast<size_t>(y) * picture_.width + x]) / 255);
        }
    }
}

void Drawing::Clip(const Contour& contour) {
    clip_.clear();
    clip_ = Cover(contour, 0).pixels;
}

void Drawing::Rim(float width, Color color) {
    const float radius = width * static_cast<float>(picture_.width) / 100;
    struct Neighbour {
        int x, y;
        float reaches;  // how much of the rim such a full neighbour makes here
    };
    std::vector<Neighbour> neighbours;
    const int reach = static_cast<int>(std::ceil(radius)) + 1;
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x)
            if (const float left = radius + 0.5f - std::hypot(float(x), float(y)); left > 0)
                neighbours.push_back({x, y, std::min(left, 1.0f)});
    std::ranges::sort(neighbours, std::greater(), &Neighbour::reaches);

    const Picture inner = picture_;
    for (int y = 0; y < inner.height; ++y) {
        for (int x = 0; x < inner.width; ++x) {
            const float above = inner.At(x, y)[3] / 255.0f;  // the rim lies below what was drawn
            if (above >= 1) continue;
            float rim = 0;
            for (const Neighbour& neighbour : neighbours) {
                if (rim >= neighbour.reaches) break;
                const int nearX = x + neighbour.x, nearY = y + neighbour.y;
                if (nearX < 0 || nearY < 0 || nearX >= inner.width || nearY >= inner.height) continue;
                rim = std::max(rim, std::min(inner.At(nearX, nearY)[3] / 255.0f, neighbour.reaches));
            }
            rim *= color.a * (1 - above);
            const float whole = above + rim;
            if (whole <= 0) continue;
            uint8_t* pixel = picture_.At(x, y);
            const float parts[] = {color.r, color.g, color.b};
            for (int i = 0; i < 3; ++i)
                pixel[i] = static_cast<uint8_t>(
                    std::lround((inner.At(x, y)[i] * above + parts[i] * 255 * rim) / whole));
            pixel[3] = static_cast<uint8_t>(std::lround(whole * 255));
        }
    }
}

Picture Drawing::Finish() const {
    constexpr int kSteps = 8;
    Picture result = picture_;
    std::vector<bool> known(static_cast<size_t>(result.width) * result.height);
    for (size_t i = 0; i < known.size(); ++i) known[i] = result.pixels[i * 4 + 3] > 0;
    for (int step = 0; step < kSteps; ++step) {
        const std::vector<bool> before = known;
        for (int y = 0; y < result.height; ++y) {
            for (int x = 0; x < result.width; ++x) {
                const size_t here = static_cast<size_t>(y) * result.width + x;
                if (before[here]) continue;
                const int nearX[] = {std::max(x - 1, 0), std::min(x + 1, result.width - 1), x, x};
                const int nearY[] = {y, y, std::max(y - 1, 0), std::min(y + 1, result.height - 1)};
                for (int i = 0; i < 4 && !known[here]; ++i) {
                    if (!before[static_cast<size_t>(nearY[i]) * result.width + nearX[i]]) continue;
                    std::copy_n(result.At(nearX[i], nearY[i]), 3, result.At(x, y));
                    known[here] = true;
                }
            }
        }
    }
    return result;
}

}  // namespace engine
