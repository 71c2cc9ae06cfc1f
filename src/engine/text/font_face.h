#pragma once
#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/text/font.h"

namespace engine {

constexpr int kFacePixels = 280;  // the font size at which texts are shaped and letters are drawn

FT_Library FontLibrary();

struct Font::Face {
    Face() = default;
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    ~Face() {
        if (face) FT_Done_Face(face);
    }
    FT_Face face = nullptr;
};

}  // namespace engine
