#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "engine/math/math.h"

namespace engine {

class Texture;

// A part of a texture that is shown as one picture, in the world or on the canvas.
struct Sprite {
    std::shared_ptr<Texture> texture;
    Rect area;                  // pixels from the texture's upper left corner
    Vec2 pivot{0.5f, 0.5f};     // fraction of its size, from its lower left corner
    float pixelsPerUnit = 100;  // pixels to a metre of the world
    Vec4 border{0};  // left, bottom, right and top edge that keep their width when stretched, in pixels

    // Fills its part of the texture when it is first shown; none when that is done.
    mutable std::function<void()> draw;
    void Ready() const {
        if (draw) std::exchange(draw, nullptr)();
    }

    Vec2 Size() const { return {area.width, area.height}; }  // pixels
    static std::shared_ptr<Sprite> Whole(std::shared_ptr<Texture> texture);
};

}  // namespace engine
