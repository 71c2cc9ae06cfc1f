#include "engine/render/shader.h"

#include <map>
#include <memory>
#include <sstream>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/data/files.h"

namespace engine {
namespace {

struct Names {
    std::map<std::string, int, std::less<>> numbers;
    std::vector<const std::string*> names;
};
Names& AllNames() {
    static Names names;
    return names;
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
    Names& all = AllNames();
    auto known = all.numbers.find(name);
    if (known == all.numbers.end()) {
        known = all.numbers.emplace(name, static_cast<int>(all.names.size())).first;
        all.names.push_back(&known->first);
    }
    number_ = known->second;
}

const std::string& PropertyId::Name() const { return *AllNames().names[number_]; }

const Shader::Property* Shader::FindProperty(PropertyId id) const {
    for (const Property& property : properties_)
        if (property.id == id) return &property;
    return nullptr;
}

// Reads a shader file: GLSL with lines of its own that say what the shader has and how it is drawn.
//
//   #property color|vector|float|int|texture NAME VALUES   #keyword NAME [on]   #include "FILE"
//   #blend hide|alpha|add|soft_add   #unlit   #both_sides   #through_walls   #over_all
//   #vertex, #fragment: what follows is for that stage alone
class ShaderReader {
public:
    static std::unique_ptr<Shader> Read(const std::string& name) {
        std::unique_ptr<Shader> shader(new Shader);
        shader->name_ = name;
        ShaderReader reader(*shader);
        reader.ReadFile("shaders/" + name + ".glsl");
        reader.PlaceProperties();
        return shader;
    }

private:
    explicit ShaderReader(Shader& shader) : shader_(shader) {}

    void ReadFile(const std::string& file) {
        std::istringstream lines(ReadContent(file));
        bool vertex = true, fragment = true;
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number) {
            const std::string mark = "#line " + std::to_string(number) + " \"content/" + file + "\"\n";
            const auto expect = [&](const std::string& what) {
                throw DataError("content/" + file, "line " + std::to_string(number), what);
            };
            std::istringstream words(line.substr(0, line.find("//")));
            std::string word;
            words >> word;
            if (word == "#vertex" || word == "#fragment") {
                vertex = word == "#vertex";
                fragment = !vertex;
            } else if (word == "#include") {
                std::string quoted;
                words >> quoted;
                if (quoted.size() < 3 || quoted.front() != '"' || quoted.back() != '"')
                    expect("expected a file name in double quotes after #include");
                ReadFile("shaders/" + quoted.substr(1, quoted.size() - 2));
            } else if (!ReadDirective(word, words, expect)) {
                if (vertex) Append(shader_.vertexCode_, lastVertexMark_, file, number, mark, line);
                if (fragment) Append(shader_.fragmentCode_, lastFragmentMark_, file, number, mark, line);
            }
        }
    }

    // Adds a line of code; with a `#line` mark before it, unless it directly follows the line added last.
    using Place = std::pair<std::string, int>;
    static void Append(std::string& code, Place& last, const std::string& file, int number,
                       const std::string& mark, const std::string& line) {
        if (last != Place(file, number - 1)) code += mark;
        last = {file, number};
        code += line + "\n";
    }

    template <typename Expect>
    bool ReadDirective(const std::string& word, std::istringstream& words, const Expect& expect) {
        if (word == "#property") {
            static const std::map<std::string, std::pair<PropertyType, int>> kTypes{
                {"float", {PropertyType::Float, 1}},
                {"int", {PropertyType::Int, 1}},
                {"color", {PropertyType::Color, 4}},
                {"vector", {PropertyType::Vector, 4}},
                {"texture", {PropertyType::Texture, 0}}};
            std::string type, name;
            words >> type >> name;
            const auto known = kTypes.find(type);
            if (known == kTypes.end() || name.empty())
                expect("expected float, int, color, vector or texture and a name after #property");
            Shader::Property& property = AddProperty(name, known->second.first);
            for (int i = 0; i < known->second.second; ++i)
                if (!(words >> property.initial[i])) expect("expected a number for " + name);
        } else if (word == "#keyword") {
            std::string name, state;
            words >> name >> state;
            if (name.empty()) expect("expected a name after #keyword");
            AddProperty(name, PropertyType::Keyword).initial.x = state == "on" ? 1 : 0;
        } else if (word == "#blend") {
            static const std::map<std::string, Shader::Blend> kBlends{{"hide", Shader::Blend::Hide},
                                                                      {"alpha", Shader::Blend::Alpha},
                                                                      {"add", Shader::Blend::Add},
                                                                      {"soft_add", Shader::Blend::SoftAdd}};
            std::string blend;
            words >> blend;
            const auto known = kBlends.find(blend);
            if (known == kBlends.end()) expect("expected hide, alpha, add or soft_add after #blend");
            shader_.blend_ = known->second;
        } else if (word == "#unlit") {
            shader_.lit_ = false;
        } else if (word == "#both_sides") {
            shader_.bothSides_ = true;
        } else if (word == "#over_all") {
            shader_.overAll_ = true;
        } else if (word == "#through_walls") {
            shader_.throughWalls_ = true;
        } else {
            return false;
        }
        return true;
    }

    Shader::Property& AddProperty(const std::string& name, PropertyType type) {
        for (Shader::Property& property : shader_.properties_)
            if (property.id == PropertyId(name)) {
                property.type = type;
                return property;
            }
        return shader_.properties_.emplace_back(Shader::Property{name, type});
    }

    // Colours and vectors take four numbers each, the single numbers share the rest.
    void PlaceProperties() {
        int textures = 0;
        const auto single = [](const Shader::Property& property) {
            return property.type != PropertyType::Color && property.type != PropertyType::Vector;
        };
        for (Shader::Property& property : shader_.properties_) {
            if (property.type == PropertyType::Texture) {
                property.place = textures++;
            } else if (!single(property)) {
                property.place = shader_.numbers_;
                shader_.numbers_ += 4;
            }
        }
        for (Shader::Property& property : shader_.properties_)
            if (single(property) && property.type != PropertyType::Texture)
                property.place = shader_.numbers_++;
        shader_.numbers_ = (shader_.numbers_ + 3) / 4 * 4;
        shader_.shapes_ = shader_.vertexCode_.find("void Shape(") != std::string::npos;
        shader_.cuts_ = shader_.fragmentCode_.find("discard") != std::string::npos;
    }

    Shader& shader_;
    Place lastVertexMark_, lastFragmentMark_;
};

const Shader* Shader::Find(std::string_view name) {
    static std::map<std::string, std::unique_ptr<Shader>, std::less<>> shaders;
    const auto known = shaders.find(name);
    if (known != shaders.end()) return known->second.get();
    std::unique_ptr<Shader>& shader = shaders[std::string(name)];
    const bool plainName = !name.empty() && name.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") ==
                                                std::string_view::npos;
    if (plainName && std::filesystem::exists(ContentFile("shaders/" + std::string(name) + ".glsl")))
        Guarded([&] { shader = ShaderReader::Read(std::string(name)); }, [&] { return std::string(name); });
    return shader.get();
}

}  // namespace engine
