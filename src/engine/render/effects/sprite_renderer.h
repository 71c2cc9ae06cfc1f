#pragma once
#include "engine/render/drawing/moving_place.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"

namespace engine {

// Shows a sprite upright in the plane of its object's right and up. Without a sprite it is a white square of
// one metre. Without a material it is drawn unlit, and as transparent as its colour's alpha says.
class SpriteRenderer final : public Renderer {
public:
    SpriteRenderer() { castsShadows = false; }

    std::shared_ptr<Sprite> sprite;
    Color color = kWhite;  // times the sprite's
    int order = 0;         // among transparent things: higher is drawn over lower
    bool flipX = false;

    Bounds WorldBounds() const override;

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override;
    Rect Place() const;  // in the object, in metres

    MovingPlace place_;
};

}  // namespace engine
