#include "game/core/look/color_scheme.h"

#include "engine/core/enum_names.h"
#include "engine/render/material.h"
#include "engine/render/render_settings.h"
#include "game/base/log.h"

namespace game {
namespace {
// Copies the value when it is a T; otherwise reports a DLog::Error and returns false.
template <typename T>
bool Take(const DataElement& data, T& into) {
    const T* value = std::get_if<T>(&data.value);
    if (value) into = *value;
    if (!value) DLog::Error("No data here! It is of another type.");
    return value != nullptr;
}

DataElement ReadMaterial(const Material& material, const PatternElement& change) {
    const PropertyId property(change.shaderPropertyName);
    switch (change.materialDataType) {
        case PatternElement::MaterialDataType::ColorData:
            return {material.GetColor(property)};
        case PatternElement::MaterialDataType::FloatData:
            return {material.GetFloat(property)};
        case PatternElement::MaterialDataType::IntegerData:
            return {static_cast<float>(material.GetInt(property))};
        case PatternElement::MaterialDataType::TextureData:
            return {material.GetTexture(property)};
        case PatternElement::MaterialDataType::KeywordSet:
            return {material.KeywordEnabled(property)};
    }
    throw OutOfRangeError("materialDataType");
}

void ChangeMaterial(Material& material, const PatternElement& change, const DataElement& data) {
    const PropertyId property(change.shaderPropertyName);
    switch (change.materialDataType) {
        case PatternElement::MaterialDataType::ColorData:
            if (Color color; Take(data, color)) material.SetColor(property, color);
            return;
        case PatternElement::MaterialDataType::FloatData:
            if (float number; Take(data, number)) material.SetFloat(property, number);
            return;
        case PatternElement::MaterialDataType::IntegerData:
            if (float number; Take(data, number)) material.SetInt(property, static_cast<int>(number));
            return;
        case PatternElement::MaterialDataType::TextureData:
            if (std::shared_ptr<Texture> texture; Take(data, texture)) material.SetTexture(property, texture);
            return;
        case PatternElement::MaterialDataType::KeywordSet:
            if (bool enabled; Take(data, enabled)) material.SetKeyword(property, enabled);
            return;
    }
    throw OutOfRangeError("materialDataType");
}

std::variant<Color*, float*> SettingOf(PatternElement::RenderSettingsType type) {
    RenderSettings& settings = RenderSettings::Current();
    switch (type) {
        case PatternElement::RenderSettingsType::SkyColor:
            return &settings.ambientSky;
        case PatternElement::RenderSettingsType::EquatorColor:
            return &settings.ambientEquator;
        case PatternElement::RenderSettingsType::GroundColor:
            return &settings.ambientGround;
        case PatternElement::RenderSettingsType::FogColor:
            return &settings.fogColor;
        case PatternElement::RenderSettingsType::FogDensity:
            return &settings.fogDensity;
        case PatternElement::RenderSettingsType::FogStart:
            return &settings.fogStart;
        case PatternElement::RenderSettingsType::FogEnd:
            return &settings.fogEnd;
    }
    throw OutOfRangeError("renderSettingsType");
}

void SetVariable(const TargetElement& target, const DataElement& data) {
    bool found = false;
    const auto set = [&]<typename T>(TemplateVariable<T>* const* variable) {
        if (!variable || !*variable) return;
        found = true;
        if (T value; Take(data, value)) (*variable)->SetValue(value);
    };
    set(std::get_if<ColorVariable*>(&target.target));
    set(std::get_if<FloatVariable*>(&target.target));
    set(std::get_if<Vector3Variable*>(&target.target));
    if (!found) DLog::Error("Has no color variable to get!");
}
}  // namespace

void PatternElement::SetDataToTarget(const TargetElement& target, const DataElement& data) const {
    if (currentType == PatternElementType::RenderSettings) {
        std::visit([&](auto* setting) { Take(data, *setting); }, SettingOf(renderSettingsType));
        return;
    }
    if (currentType == PatternElementType::SetVariables) {
        SetVariable(target, data);
        return;
    }
    const auto* material = std::get_if<std::shared_ptr<Material>>(&target.target);
    const bool isChange = currentType == PatternElementType::MaterialChange;
    if (!material || !*material) {
        DLog::Error("No target here! Target:Material; data: " +
                    (isChange ? NameOf(materialDataType) : "Material"));
    } else if (isChange) {
        ChangeMaterial(**material, *this, data);
    } else if (std::shared_ptr<Material> model; !Take(data, model) || !model) {
        DLog::Error("No data here! Target:Material; data: Material");
    } else {
        (*material)->SetShader(model->GetShader());
        (*material)->CopyPropertiesFrom(*model);
    }
}

DataElement PatternElement::GetDataFromTarget(const TargetElement& target) const {
    if (currentType == PatternElementType::RenderSettings)
        return std::visit([](const auto* setting) { return DataElement{*setting}; },
                          SettingOf(renderSettingsType));
    return std::visit(
        [this](const auto& found) -> DataElement {
            if constexpr (requires { found->Value(); }) {
                if (found) return {found->Value()};
            } else if constexpr (requires { found->GetShader(); }) {
                if (found && currentType == PatternElementType::MaterialChange)
                    return ReadMaterial(*found, *this);
                if (found) return {std::make_shared<Material>(*found)};
            }
            throw Error("there is nothing to take a look from");
        },
        target.target);
}

void ColorScheme::ApplyPublic() const {
    for (const ColorSchemeElement& element : elements) {
        if (!element.pattern) continue;
        size_t next = 0;
        for (const PatternElement& change : *element.pattern) {
            if (!change.dataConst.empty()) {
                change.SetDataToTarget(element.target, change.dataConst.front());
            } else if (next < element.data.size()) {
                change.SetDataToTarget(element.target, element.data[next++]);
            }
        }
    }
}

void ColorScheme::Read() {
    for (ColorSchemeElement& element : elements) {
        element.data.clear();
        if (!element.pattern) continue;
        for (const PatternElement& part : *element.pattern)
            if (part.dataConst.empty()) element.data.push_back(part.GetDataFromTarget(element.target));
    }
}

void ColorScheme::Apply() const {
    ApplyPublic();
    OnApply();
}

}  // namespace game
