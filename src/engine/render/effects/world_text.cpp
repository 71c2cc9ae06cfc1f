#include "engine/render/effects/world_text.h"

#include "engine/render/drawing/draw_list.h"
#include "engine/render/glyph_atlas.h"
#include "engine/render/material.h"
#include "engine/scene/scene_object.h"
#include "engine/text/text_layout.h"

namespace engine {

const TextLayout& WorldText::Layout() const {
    if (!layout_ || text != laidOut_ || font != laidOutIn_) {
        laidOut_ = text;
        laidOutIn_ = font;
        TextStyle style;
        style.font = font;
        style.fontSize = 1;
        style.wrap = false;
        layout_ = std::make_shared<TextLayout>(LayOutText(text, style, Vec2(0)));
    }
    return *layout_;
}

Bounds WorldText::WorldBounds() const {
    const Vec2 half = Layout().size * (size * 0.5f);
    return Moved({Vec3(-half, 0), Vec3(half, 0)}, Object().LocalToWorld());
}

void WorldText::RememberPlaces() { place_.Remember(Object()); }

void WorldText::Collect(DrawList& list) {
    if (text.empty() || color.a <= 0 || !list.Sees(WorldBounds(), false)) return;
    static const auto plain = std::make_shared<Material>("letters");
    const std::shared_ptr<Material> worn = SharedMaterial();
    GlyphAtlas& atlas = GlyphAtlas::Shared();
    const TextLayout& layout = Layout();
    const Mat4 place = place_.Between(Object(), list.Part());
    list.BeginShape(worn ? *worn : *plain, Vec3(place[3]), order, &atlas.Picture());
    // The outline is a fatter copy of the letters, drawn below them.
    for (const bool outline : {true, false}) {
        if (outline && outlineColor.a <= 0) continue;
        const bool apart = outline && outlineColor.a * color.a < 1;
        for (size_t i = 0; i < layout.glyphs.size(); ++i) {
            const TextLayout::Placed& placed = layout.glyphs[i];
            const GlyphAtlas::Place glyph = apart ? atlas.OwnPart(layout, i) : atlas.Find(*placed.glyph);
            if (glyph.box.width <= 0) continue;
            Color tint = outline ? outlineColor : placed.colored ? placed.color : color;
            if (outline || placed.colored) tint.a *= color.a;
            const auto corner = [&](float right, float up) {
                const Vec2 inBox = placed.position + placed.size * Vec2(glyph.box.x + right * glyph.box.width,
                                                                        glyph.box.y + up * glyph.box.height);
                const Vec2 local = inBox * size;
                Vec2 uv(glyph.part.x + right * glyph.part.width, glyph.part.y + (1 - up) * glyph.part.height);
                if (outline) uv.x += 2;  // tells the shader that this is the outline
                return DrawList::Corner{Vec3(place * Vec4(local, 0, 1)), uv, tint};
            };
            list.AddQuad(corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0));
        }
    }
}

}  // namespace engine
