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
// Contours are filled where an odd number of them lies around a point, so one inside another is a hole.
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

// Much quicker than std::lround, which would take a third of the time that drawing an icon takes.
static uint8_t Rounded(float value) { return static_cast<uint8_t>(value + 0.5f); }

// How much of each pixel a contour covers, from the lowest row up.
struct Drawing::Coverage {
    std::vector<uint8_t> pixels;
    float top = 0, bottom = 0;  // rows of the contour's upper and lower end
    // The range of pixels that it may cover. Most contours are small, so the pixels outside are skipped.
    int left = 0, right = 0, lowest = 0, highest = 0;  // up to, but without `right` and `highest`
};

Drawing::Drawing(int pixels) : picture_(pixels, pixels) {}

Drawing::Coverage Drawing::Cover(const Contour& contour, float strokeWidth) const {
    const int size = picture_.width;
    const float scale = static_cast<float>(size) / 100 * 64;  // to the rasteriser's 64ths of a pixel
    // Whether these types are signed depends on FreeType's release.
    using Count = decltype(FT_Outline::n_points);
    using Tag = std::remove_pointer_t<decltype(FT_Outline::tags)>;
    using End = std::remove_pointer_t<decltype(FT_Outline::contours)>;
    std::vector<FT_Vector> points;
    std::vector<Tag> tags;
    std::vector<End> ends;
    const auto add = [&](Vec2 p, Tag tag) {
        p = about_ + (p - about_) * shrunk_;
        points.push_back({std::lround(p.x * scale), std::lround(p.y * scale)});
        tags.push_back(tag);
    };
    const auto endContour = [&] {
        const size_t first = ends.empty() ? 0 : static_cast<size_t>(ends.back()) + 1;
        if (points.size() > first) ends.push_back(static_cast<End>(points.size() - 1));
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

    FT_Outline outline{static_cast<Count>(ends.size()),
                       static_cast<Count>(points.size()),
                       points.data(),
                       tags.data(),
                       ends.data(),
                       FT_OUTLINE_EVEN_ODD_FILL};
    std::vector<FT_Vector> strokePoints;
    std::vector<Tag> strokeTags;
    std::vector<End> strokeEnds;
    if (strokeWidth > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(FontLibrary(), &stroker);
        FT_Stroker_Set(stroker, std::lround(strokeWidth / 2 * shrunk_ * scale), FT_STROKER_LINECAP_ROUND,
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
    const auto pixel = [&](FT_Pos place) { return std::clamp(static_cast<int>(place >> 6), 0, size); };
    result.left = pixel(box.xMin);
    result.right = pixel(box.xMax + 63);
    result.lowest = pixel(box.yMin);
    result.highest = pixel(box.yMax + 63);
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
    for (int i = 0; i < 3; ++i) pixel[i] = Rounded((parts[i] * 255 * alpha + pixel[i] * below) / whole);
    pixel[3] = Rounded(whole * 255);
}

void Drawing::Fill(const Contour& contour, Color top, Color bottom) {
    const Coverage coverage = Cover(contour, 0);
    const float height = std::max(coverage.top - coverage.bottom, 1.0f);
    for (int y = coverage.lowest; y < coverage.highest; ++y) {
        const Color color =
            Lerp(bottom, top, Clamp01((static_cast<float>(y) + 0.5f - coverage.bottom) / height));
        for (int x = coverage.left; x < coverage.right; ++x)
            Blend(x, y, color, coverage.pixels[static_cast<size_t>(y) * picture_.width + x] / 255.0f);
    }
}

void Drawing::Stroke(const Contour& contour, float width, Color color) {
    const Coverage coverage = Cover(contour, width);
    for (int y = coverage.lowest; y < coverage.highest; ++y)
        for (int x = coverage.left; x < coverage.right; ++x)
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

void Drawing::Paint(const std::function<Color(Vec2)>& color) {
    const float unit = 100.0f / static_cast<float>(picture_.width);
    for (int y = 0; y < picture_.height; ++y)
        for (int x = 0; x < picture_.width; ++x) Blend(x, y, color(Vec2(x + 0.5f, y + 0.5f) * unit), 1);
}

void Drawing::Shine(const std::function<float(Vec2)>& strength) {
    Paint([&](Vec2 place) { return kWhite.WithAlpha(Clamp01(strength(place))); });
}

void Drawing::Clip(const Contour& contour) {
    clip_.clear();
    clip_ = Cover(contour, 0).pixels;
}

void Drawing::Add(const Drawing& other, Vec2 middle) {
    const Picture& added = other.picture_;
    const Vec2 corner = middle * static_cast<float>(picture_.width) / 100.0f - Vec2(added.width / 2);
    const int left = static_cast<int>(corner.x), below = static_cast<int>(corner.y);
    for (int y = 0; y < added.height; ++y)
        for (int x = 0; x < added.width; ++x) {
            const uint8_t* pixel = added.At(x, added.height - 1 - y);
            const int toX = left + x, toY = below + y;
            if (toX < 0 || toY < 0 || toX >= picture_.width || toY >= picture_.height) continue;
            Blend(toX, toY, {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f}, pixel[3] / 255.0f);
        }
}

void Drawing::Rim(float width, Color color) {
    const float radius = width * shrunk_ * static_cast<float>(picture_.width) / 100;
    const int reach = static_cast<int>(std::ceil(radius)) + 1;
    const Picture inner = picture_;
    const auto alphaAt = [&](int x, int y) { return inner.At(x, y)[3]; };
    // How much a drawn pixel makes the pixel at this distance a part of the rim, 0 to 1.
    const auto partAt = [&](int x, int y) { return Clamp01(radius + 0.5f - std::hypot(float(x), float(y))); };
    std::vector<float> parts;
    for (int y = -reach; y <= reach; ++y)
        for (int x = -reach; x <= reach; ++x) parts.push_back(partAt(x, y));

    std::vector<float> rim(static_cast<size_t>(inner.width) * inner.height);
    for (int y = 0; y < inner.height; ++y) {
        for (int x = 0; x < inner.width; ++x) {
            const uint8_t alpha = alphaAt(x, y);
            if (alpha == 0) continue;
            const float full = alpha / 255.0f;
            float& own = rim[static_cast<size_t>(y) * inner.width + x];
            own = std::max(own, std::min(full, partAt(0, 0)));
            // Only pixels at an edge are spread, since those behind them reach no further.
            const bool edge =
                (x > 0 && alphaAt(x - 1, y) < alpha) || (x + 1 < inner.width && alphaAt(x + 1, y) < alpha) ||
                (y > 0 && alphaAt(x, y - 1) < alpha) || (y + 1 < inner.height && alphaAt(x, y + 1) < alpha);
            if (!edge) continue;
            for (int toY = std::max(y - reach, 0); toY <= std::min(y + reach, inner.height - 1); ++toY) {
                const float* part = &parts[static_cast<size_t>(toY - y + reach) * (2 * reach + 1) + reach];
                float* row = &rim[static_cast<size_t>(toY) * inner.width];
                for (int toX = std::max(x - reach, 0); toX <= std::min(x + reach, inner.width - 1); ++toX)
                    row[toX] = std::max(row[toX], std::min(full, part[toX - x]));
            }
        }
    }

    for (int y = 0; y < inner.height; ++y) {
        for (int x = 0; x < inner.width; ++x) {
            const float above = alphaAt(x, y) / 255.0f;  // the rim lies below what was drawn
            if (above >= 1) continue;
            const float below = rim[static_cast<size_t>(y) * inner.width + x] * (color.a * (1 - above));
            const float whole = above + below;
            if (whole <= 0) continue;
            uint8_t* pixel = picture_.At(x, y);
            const float colors[] = {color.r, color.g, color.b};
            for (int i = 0; i < 3; ++i)
                pixel[i] = Rounded((inner.At(x, y)[i] * above + colors[i] * 255 * below) / whole);
            pixel[3] = Rounded(whole * 255);
        }
    }
}

Picture Drawing::Finish() const {
    constexpr int kSteps = 8;
    constexpr std::pair<int, int> kSides[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    Picture result = picture_;
    // In which step a pixel got its colour: 0 for drawn pixels, kNone for those without one.
    constexpr uint8_t kNone = 255;
    std::vector<uint8_t> known(static_cast<size_t>(result.width) * result.height, kNone);
    std::vector<std::pair<int, int>> front, next;
    const auto at = [&](int x, int y) -> uint8_t& {
        return known[static_cast<size_t>(y) * result.width + x];
    };
    const auto forSides = [&](int x, int y, auto call) {
        for (const auto& [right, down] : kSides) {
            const int toX = x + right, toY = y + down;
            if (toX >= 0 && toY >= 0 && toX < result.width && toY < result.height && call(toX, toY)) return;
        }
    };
    for (size_t i = 0; i < known.size(); ++i)
        if (result.pixels[i * 4 + 3] > 0) known[i] = 0;
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            if (at(x, y) == 0) continue;
            forSides(x, y, [&](int sideX, int sideY) {
                if (at(sideX, sideY) != 0) return false;
                front.emplace_back(x, y);
                return true;
            });
        }
    }
    for (uint8_t step = 1; step <= kSteps; ++step) {
        next.clear();
        for (const auto& [x, y] : front) {
            if (at(x, y) != kNone) continue;
            at(x, y) = step;
            forSides(x, y, [&](int sideX, int sideY) {
                if (at(sideX, sideY) >= step) return false;
                std::copy_n(result.At(sideX, sideY), 3, result.At(x, y));
                return true;
            });
            forSides(x, y, [&](int sideX, int sideY) {
                if (at(sideX, sideY) == kNone) next.emplace_back(sideX, sideY);
                return false;
            });
        }
        front.swap(next);
    }
    return result;
}

}  // namespace engine
