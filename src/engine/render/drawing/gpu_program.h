#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/math/math.h"
#include "engine/render/drawing/gpu_object.h"

namespace engine {

class Texture;

// A vertex and a fragment shader, built at first use. An error in them is logged once with file and line, and
// what would use them is not drawn.
//
// `#line N "file"` in a source tells where the lines after it come from.
class GpuProgram {
public:
    GpuProgram(std::string name, std::string vertexSource, std::string fragmentSource);

    // False when it cannot be used.
    bool Use();
    // For the program in use; a name that the shaders do not have is ignored.
    void Set(std::string_view name, int value);
    void Set(std::string_view name, float value);
    void Set(std::string_view name, Vec2 value);
    void Set(std::string_view name, Vec3 value);
    void Set(std::string_view name, Vec4 value);
    void Set(std::string_view name, Color value) { Set(name, Vec4(value.r, value.g, value.b, value.a)); }
    void Set(std::string_view name, const Mat4& value);
    void Set(std::string_view name, const Vec4* values, int count);  // an array
    // `unit`: 0 to 15, one for each texture of the program. A missing texture is white.
    void Set(std::string_view name, int unit, Texture* texture);

private:
    bool Build();
    int Place(std::string_view name);

    std::string name_, vertexSource_, fragmentSource_;
    GpuObject program_{GpuKind::Program};
    std::map<std::string, int, std::less<>> places_;
    bool broken_ = false;
};

}  // namespace engine
