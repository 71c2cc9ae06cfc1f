#pragma once
#include "engine/render/shader.h"

namespace game {

// The shaders that units switch between during play. A getter returns null when its shader is missing.
class ShaderUtils {
public:
    static inline const engine::PropertyId AddColor = "_AddColor";  // a colour on top, for flashes
    static inline const engine::PropertyId AddColorKeyword = "DR_ADDCOLOR_ON";
    static inline const engine::PropertyId FlatSilhouetteColor = "_FlatSilhouetteColor";

    static const engine::Shader* GetSimpleSurfaceShader() {
        return engine::Shader::Find(std::string_view("surface"));
    }
    static const engine::Shader* GetSilhouetteSurfaceShader() {
        return engine::Shader::Find(std::string_view("silhouette"));
    }
    static const engine::Shader* GetFatnessShader() {
        return engine::Shader::Find(std::string_view("fatness"));
    }
    static const engine::Shader* GetDissolveShader() {
        return engine::Shader::Find(std::string_view("dissolve"));
    }
};

}  // namespace game
