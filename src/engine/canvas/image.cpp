#include "engine/canvas/image.h"

#include "engine/canvas/painter.h"
#include "engine/canvas/rect_transform.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

Rect Inset(const Rect& box, float edge) {
    return {box.x + edge, box.y + edge, box.width - edge * 2, box.height - edge * 2};
}

// The part of a texture that a sprite's pixels from `min` to `max` take, both from its lower left corner.
Rect TexturePart(const Sprite& sprite, Vec2 min, Vec2 max) {
    const Vec2 texture = sprite.texture->Size();
    const Vec2 upperLeft = Vec2(sprite.area.x + min.x, sprite.area.y + sprite.area.height - max.y) / texture;
    const Vec2 size = (max - min) / texture;
    return {upperLeft.x, upperLeft.y, size.x, size.y};
}

void PaintSprite(CanvasPainter& painter, const Sprite& sprite, Rect box, bool preserveAspect, Color color) {
    sprite.Ready();
    const Vec2 size = sprite.Size();
    if (preserveAspect && size.x > 0 && size.y > 0) {
        const float scale = std::min(box.width / size.x, box.height / size.y);
        const Vec2 middle = box.Center(), shown = size * scale;
        box = {middle.x - shown.x / 2, middle.y - shown.y / 2, shown.x, shown.y};
    }
    if (sprite.border == Vec4(0))
        return painter.Picture(box, TexturePart(sprite, Vec2(0), size), sprite.texture.get(), color);

    // Nine parts: the corners keep their size, or shrink together where there is no room for them.
    const Vec2 lower{sprite.border.x, sprite.border.y}, upper{sprite.border.z, sprite.border.w};
    const Vec2 room = Vec2(box.width, box.height) / glm::max(lower + upper, Vec2(1e-3f));
    const float fit = std::min({1.0f, room.x, room.y});
    const Vec2 from[] = {Vec2(0), lower, size - upper, size};
    const Vec2 corner{box.x, box.y}, extent{box.width, box.height};
    const Vec2 to[] = {corner, corner + lower * fit, corner + extent - upper * fit, corner + extent};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Vec2 min{to[column].x, to[row].y}, max{to[column + 1].x, to[row + 1].y};
            const Rect part =
                TexturePart(sprite, {from[column].x, from[row].y}, {from[column + 1].x, from[row + 1].y});
            painter.Picture({min.x, min.y, max.x - min.x, max.y - min.y}, part, sprite.texture.get(), color);
        }
    }
}

void PaintRect(CanvasPainter& painter, const RectStyle& style, Color color, Vec2 slide) {
    const Rect& box = painter.Box();
    if (style.shadow > 0) {
        const Rect fallen{box.x + style.shadowOffset.x, box.y + style.shadowOffset.y, box.width, box.height};
        painter.RoundRect(fallen, {style.radius, style.shadow, style.shadowColor, style.shadowColor});
    }
    CanvasPainter::Surface face{.radius = style.radius,
                                .top = color,
                                .bottom = style.below.value_or(color),
                                .outline = style.outline,
                                .outlineColor = style.outlineColor,
                                .slide = slide};
    if (style.lip <= 0) return painter.RoundRect(box, face);

    CanvasPainter::Surface lip = face;
    lip.top = lip.bottom = style.lipColor;
    painter.RoundRect(box, lip);
    Rect upper = Inset(box, style.outline);
    upper.y += style.lip;
    upper.height -= style.lip;
    face.radius = std::max(std::min({style.radius, box.width / 2, box.height / 2}) - style.outline, 0.0f);
    face.outline = 0;
    painter.RoundRect(upper, face);
}

}  // namespace

void Image::SetNativeSize() {
    if (sprite) Rectangle().SetSize(sprite->Size());
}

void Image::Paint(CanvasPainter& painter) {
    drawn_ = *this;
    const float part = Clamp01(fillAmount);
    if (fill != ImageFill::Whole && part <= 0) return;
    const Rect& box = painter.Box();
    const Color opaque = color.WithAlpha(1);  // the painter applies the alpha by itself
    const bool along = fill == ImageFill::Horizontal || fill == ImageFill::Vertical;
    const Vec2 way = fill == ImageFill::Horizontal ? Vec2(box.width, 0) : Vec2(0, box.height);
    const Vec2 missing = along ? way * ((1 - part) * (fillClockwise ? -1.0f : 1.0f)) : Vec2(0);

    if (fill == ImageFill::Radial) painter.CutSector(part, fillClockwise);
    if (!sprite) {
        PaintRect(painter, style, opaque, missing);  // a bar is not cut, so that its end stays round
    } else if (sprite->texture) {
        if (along) painter.CutBox({box.x + missing.x, box.y + missing.y, box.width, box.height});
        PaintSprite(painter, *sprite, box, preserveAspect, opaque);
    }
    painter.EndCut();
}

}  // namespace engine
