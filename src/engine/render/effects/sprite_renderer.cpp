#include "engine/render/effects/sprite_renderer.h"

#include "engine/render/drawing/draw_list.h"
#include "engine/render/effects/effect_looks.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {

Rect SpriteRenderer::Place() const {
    if (!sprite) return {-0.5f, -0.5f, 1, 1};
    const Vec2 size = sprite->Size() / std::max(sprite->pixelsPerUnit, 0.01f);
    return {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
}

Bounds SpriteRenderer::WorldBounds() const {
    const Rect place = Place();
    return Moved({{place.x, place.y, 0}, {place.x + place.width, place.y + place.height, 0}},
                 Object().LocalToWorld());
}

void SpriteRenderer::RememberPlaces() { place_.Remember(Object()); }

void SpriteRenderer::Collect(DrawList& list) {
    if (color.a <= 0 || !list.Sees(WorldBounds(), false)) return;
    const Mat4 place = place_.Between(Object(), list.Part());
    const Rect quad = Place();
    Texture* texture = sprite ? sprite->texture.get() : nullptr;
    Vec2 from(0), to(1);
    if (texture) {
        sprite->Ready();
        from = Vec2(sprite->area.x, sprite->area.y) / texture->Size();
        to = from + sprite->Size() / texture->Size();
    }
    if (flipX) std::swap(from.x, to.x);

    const std::shared_ptr<Material> material = SharedMaterial();
    list.BeginShape(material ? *material : *PlainEffectMaterial(), Vec3(place[3]), order, texture);
    const auto corner = [&](float right, float up) {
        const Vec4 local(quad.x + right * quad.width, quad.y + up * quad.height, 0, 1);
        return DrawList::Corner{
            Vec3(place * local), {glm::mix(from.x, to.x, right), glm::mix(to.y, from.y, up)}, color};
    };
    list.AddQuad(corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0));
}

}  // namespace engine
