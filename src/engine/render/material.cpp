#include "engine/render/material.h"

#include "engine/core/error.h"

namespace engine {

Material::Material(std::string_view shaderName, Color color) : shader_(Shader::Find(shaderName)) {
    if (!shader_)
        throw Error("content/shaders/" + std::string(shaderName) + ".glsl: there is no such shader");
    if (color != kWhite) SetColor(color);
}

Material::Material(const Shader& shader) : shader_(&shader) {}

void Material::SetShader(const Shader& shader) {
    shader_ = &shader;
    ++version_;
}

const Material::Value* Material::Find(PropertyId property) const {
    for (const Value& value : values_)
        if (value.property == property) return &value;
    return nullptr;
}

Material::Value& Material::Change(PropertyId property) {
    ++version_;
    for (Value& value : values_)
        if (value.property == property) return value;
    return values_.emplace_back(Value{property});
}

Vec4 Material::Numbers(PropertyId property) const {
    if (const Value* value = Find(property)) return value->numbers;
    const Shader::Property* initial = shader_->FindProperty(property);
    return initial ? initial->initial : Vec4(0);
}

Color Material::GetColor(PropertyId property) const {
    const Vec4 numbers = Numbers(property);
    return {numbers.x, numbers.y, numbers.z, numbers.w};
}
void Material::SetColor(PropertyId property, Color color) {
    Change(property).numbers = {color.r, color.g, color.b, color.a};
}
float Material::GetFloat(PropertyId property) const { return Numbers(property).x; }
void Material::SetFloat(PropertyId property, float value) { Change(property).numbers = Vec4(value, 0, 0, 0); }
int Material::GetInt(PropertyId property) const { return static_cast<int>(Numbers(property).x); }
void Material::SetInt(PropertyId property, int value) { SetFloat(property, static_cast<float>(value)); }
Vec4 Material::GetVector(PropertyId property) const { return Numbers(property); }
void Material::SetVector(PropertyId property, Vec4 value) { Change(property).numbers = value; }

std::shared_ptr<Texture> Material::GetTexture(PropertyId property) const {
    const Value* value = Find(property);
    return value ? value->texture : nullptr;
}
void Material::SetTexture(PropertyId property, std::shared_ptr<Texture> texture) {
    Change(property).texture = std::move(texture);
}

void Material::CopyPropertiesFrom(const Material& other) {
    if (&other == this) return;
    values_ = other.values_;
    ++version_;
}

}  // namespace engine
