#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/math.h"

namespace engine {

class Texture;

// The number of a material property's name, for quick access.
class PropertyId {
public:
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    PropertyId(std::string_view name);
    PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}
    const std::string& Name() const;
    bool operator==(const PropertyId&) const = default;

private:
    int number_;
};

enum class PropertyType { Float, Int, Color, Vector, Texture, Keyword };

// How a surface looks. Each shader is a file of content/shaders and has the file's name, without the ending.
// Among them are:
//
//   surface       solid and lit; what nearly everything is made of
//   silhouette    as surface, and shows through walls in "_FlatSilhouetteColor"
//   fatness       as surface, and swollen
//   dissolve      as surface, and eaten away by fire
//   transparent   lit, seen through by the alpha of "_Color"
//   unlit, unlit_transparent, additive, soft_additive   without light
//   glow          a coat of light that runs over a body, as an additional material
//   hidden        invisible, and hides transparent things behind it
//
// The properties of each stand at the top of its file, or of the files that it includes.
class Shader {
public:
    // Null when there is no shader of that name, or when its file has an error. The result is cached, also a
    // null.
    static const Shader* Find(std::string_view name);

    struct Property {
        PropertyId id;
        PropertyType type;
        Vec4 initial{0};
        // Index among the numbers that the graphics card gets of a material; for a texture its texture unit.
        int place = 0;
    };
    const std::string& Name() const { return name_; }
    const std::vector<Property>& Properties() const { return properties_; }
    // Null when the shader has no such property.
    const Property* FindProperty(PropertyId id) const;

    enum class Blend : uint8_t { None, Hide, Alpha, Add, SoftAdd };
    Blend HowItBlends() const { return blend_; }
    bool SeenFromBothSides() const { return bothSides_; }
    bool LiesOverAll() const { return overAll_; }

private:
    friend class ShaderReader;
    friend class ShaderPrograms;
    friend class DrawList;
    Shader() = default;

    std::string name_;
    std::string vertexCode_, fragmentCode_;
    std::vector<Property> properties_;
    int numbers_ = 0;  // how many a material sends to the graphics card, a multiple of four
    Blend blend_ = Blend::None;
    bool lit_ = true;
    bool bothSides_ = false;
    bool overAll_ = false;       // nothing hides it
    bool throughWalls_ = false;  // has a second look where something solid hides it
    bool shapes_ = false;        // moves vertices
    bool cuts_ = false;          // leaves holes, also in its shadow
};

}  // namespace engine
