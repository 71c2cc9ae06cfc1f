#include "engine/render/drawing/shader_programs.h"

#include "engine/data/files.h"
#include "engine/render/render_settings.h"

namespace engine {
namespace {

std::string Part(const std::string& name) {
    const std::string file = "shaders/parts/" + name + ".glsl";
    return "#line 1 \"content/" + file + "\"\n" + ReadContent(file);
}

// Each property of the material becomes a name for its place in the table of materials; a texture becomes a
// uniform.
std::string Names(const Shader& shader) {
    std::string names;
    for (const Shader::Property& property : shader.Properties()) {
        const std::string& name = property.id.Name();
        if (property.type == PropertyType::Texture) {
            names += "uniform sampler2D " + name + ";\n";
            continue;
        }
        const std::string row =
            "texelFetch(materials, material + " + std::to_string(property.place / 4) + ")";
        const std::string number = row + "." + "xyzw"[property.place % 4];
        names += "#define " + name + " ";
        switch (property.type) {
            case PropertyType::Float:
                names += number;
                break;
            case PropertyType::Int:
                names += "int(" + number + ")";
                break;
            case PropertyType::Keyword:
                names += "(" + number + " > 0.5)";
                break;
            default:
                names += row;
                break;
        }
        names += "\n";
    }
    return names;
}

}  // namespace

std::unique_ptr<GpuProgram> ShaderPrograms::Make(const Shader& shader, Use use, int quality) {
    std::string start = "#version 330 core\n#define QUALITY " + std::to_string(quality) + "\n";
    if (shader.lit_) start += "#define LIT\n";
    if (shader.shapes_) start += "#define HAS_SHAPE\n";
    if (shader.blend_ == Shader::Blend::Add || shader.blend_ == Shader::Blend::SoftAdd)
        start += "#define ADDS_LIGHT\n";
    if (shader.blend_ == Shader::Blend::SoftAdd) start += "#define WEIGHTED\n";
    if (use == Use::Silhouette) start += "#define FLAT_SILHOUETTE\n";
    if (use == Use::Depth) start += "#define DEPTH_ONLY\n";
    const std::string common = Part("frame") + Part("look") + Names(shader);
    return std::make_unique<GpuProgram>(
        shader.Name(), start + "#define VERTEX\n" + common + shader.vertexCode_ + Part("vertex"),
        start + "#define FRAGMENT\n" + common + shader.fragmentCode_ + Part("fragment"));
}

GpuProgram* ShaderPrograms::Start(const Shader& shader, Use use) {
    const Shader* source = &shader;
    // For depth, all shaders that neither move vertices nor leave holes can share one program.
    if (use == Use::Depth && !shader.shapes_ && !shader.cuts_)
        if (const Shader* plain = Shader::Find("unlit")) source = plain;
    const int quality = use == Use::Look && shader.lit_ ? GraphicsSettings::QualityLevel() : 0;
    std::unique_ptr<GpuProgram>& program = programs_[{source, use, quality}];
    if (!program) program = Make(*source, use, quality);
    return program->Use() ? program.get() : nullptr;
}

}  // namespace engine
