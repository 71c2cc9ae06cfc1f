#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// Pixels in memory: red, green, blue and alpha, a byte each, the top row first.
struct Picture {
    int width = 0;   // pixels
    int height = 0;  // pixels
    std::vector<uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height)
        : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}
    uint8_t* At(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }

    // PNG files. Both raise an error that names the file.
    void Save(const std::string& file) const;
    static Picture Load(const std::string& file);
};

}  // namespace engine
