#pragma once
#include <string>

#include "engine/render/drawing/moving_place.h"
#include "engine/render/renderer.h"

namespace engine {

class Font;
struct TextLayout;

// Text that stands in the world, in the plane of its object's right and up, centred on its place.
class WorldText final : public Renderer {
public:
    WorldText() { castsShadows = false; }

    std::string text;
    const Font* font = nullptr;  // null: the game's own
    float size = 0.5f;           // of the font, in metres
    Color color = kWhite;
    Color outlineColor = kBlack.WithAlpha(0.6f);  // transparent for none
    int order = 10;                               // among transparent things: higher is drawn over lower

    Bounds WorldBounds() const override;

private:
    void Collect(DrawList& list) override;
    void RememberPlaces() override;
    const TextLayout& Layout() const;

    mutable std::shared_ptr<TextLayout> layout_;  // of the text and font below, for a size of 1
    mutable std::string laidOut_;
    mutable const Font* laidOutIn_ = nullptr;
    MovingPlace place_;
};

}  // namespace engine
