#pragma once
#include <memory>

#include "engine/math/math.h"
#include "engine/render/picture.h"

namespace engine {

class Texture;
struct Sprite;

// One texture for all icons, so that they are drawn together.
class IconAtlas {
public:
    static IconAtlas& Shared();
    IconAtlas();

    // A sprite of this size with a place in the atlas, still transparent. Without room it gets a texture of
    // its own.
    std::shared_ptr<Sprite> Reserve(int width, int height);
    static void Write(const Sprite& sprite, const engine::Picture& picture);
    Texture& Picture() { return *texture_; }

private:
    std::shared_ptr<Texture> texture_;
    int x_, y_, rowHeight_ = 0;
};

}  // namespace engine
