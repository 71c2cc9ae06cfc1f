#include "engine/render/picture.h"

#include <png.h>

#include "engine/core/error.h"

namespace engine {

void Picture::Save(const std::string& file) const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, file.c_str(), 0, pixels.data(), 0, nullptr))
        throw Error(file + ": the picture cannot be written: " + image.message);
}

Picture Picture::Load(const std::string& file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, file.c_str()))
        throw Error(file + ": the picture cannot be read: " + image.message);
    image.format = PNG_FORMAT_RGBA;
    constexpr png_uint_32 kLargest = 8192;
    if (image.width > kLargest || image.height > kLargest) {
        png_image_free(&image);
        throw Error(file + ": the picture is larger than " + std::to_string(kLargest) + " pixels");
    }
    Picture picture(static_cast<int>(image.width), static_cast<int>(image.height));
    if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
        throw Error(file + ": the picture cannot be read: " + image.message);
    return picture;
}

}  // namespace engine
