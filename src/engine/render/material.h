#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/ref.h"
#include "engine/math/math.h"
#include "engine/render/shader.h"

namespace engine {

// A shader with values for its properties. Materials are shared: a change of one shows on every object that
// has it. Make them with std::make_shared; compare them by identity.
class Material final : public Tracked {
public:
    // Raises an error when there is no such shader.
    explicit Material(std::string_view shaderName, Color color = kWhite);
    explicit Material(const Shader& shader);
    Material(const Material&) = default;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    const Shader& GetShader() const { return *shader_; }
    void SetShader(const Shader& shader);  // keeps all values
    // Whether the shader reads such a property.
    bool Has(PropertyId property) const { return shader_->FindProperty(property) != nullptr; }

    // A property that was never set reads as the shader's initial value; one that the shader does not have
    // can be set and read, and takes effect with a shader that has it.
    Color GetColor(PropertyId property = "_Color") const;
    void SetColor(PropertyId property, Color color);
    void SetColor(Color color) { SetColor("_Color", color); }
    float GetFloat(PropertyId property) const;
    void SetFloat(PropertyId property, float value);
    int GetInt(PropertyId property) const;
    void SetInt(PropertyId property, int value);
    Vec4 GetVector(PropertyId property) const;
    void SetVector(PropertyId property, Vec4 value);
    std::shared_ptr<Texture> GetTexture(PropertyId property = "_MainTex") const;
    void SetTexture(PropertyId property, std::shared_ptr<Texture> texture);

    bool KeywordEnabled(PropertyId keyword) const { return GetFloat(keyword) != 0; }
    void SetKeyword(PropertyId keyword, bool enabled) { SetFloat(keyword, enabled ? 1.0f : 0.0f); }
    void EnableKeyword(PropertyId keyword) { SetKeyword(keyword, true); }
    void DisableKeyword(PropertyId keyword) { SetKeyword(keyword, false); }

    // Replaces all values of this material by those of the other; the shader stays.
    void CopyPropertiesFrom(const Material& other);

    uint32_t Version() const { return version_; }  // grows with every change

private:
    friend class DrawList;
    struct Value {
        PropertyId property;
        Vec4 numbers{0};
        std::shared_ptr<Texture> texture;
    };
    const Value* Find(PropertyId property) const;
    Value& Change(PropertyId property);
    Vec4 Numbers(PropertyId property) const;

    const Shader* shader_;
    std::string name_;
    std::vector<Value> values_;
    uint32_t version_ = 1;
    // Where the DrawList has put this material's values, and in which picture.
    struct Drawn {
        uint32_t picture = 0;
        float firstRow = 0;
        uint16_t state = 0;
    };
    mutable Drawn drawn_;
};

}  // namespace engine
