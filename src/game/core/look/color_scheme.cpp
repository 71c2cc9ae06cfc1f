#include "game/core/look/color_scheme.h"

#include "engine/render/material.h"
#include "engine/render/render_settings.h"
#include "game/base/log.h"

namespace game {
namespace {
// The value as the kind that is needed; false, with an error in the log, for another one.
template <typename T>
bool Take(const DataElement& data, T& into) {
    const T* value = std::get_if<T>(&data.value);
    if (value) into = *value;
    if (!value) DLog::Error("No data here! It is of another type.");
    return value != nullptr;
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

void ChangeRenderSettings(PatternElement::RenderSettingsType type, const DataElement& data) {
    RenderSettings& settings = RenderSettings::Current();
    switch (type) {
        case PatternElement::RenderSettingsType::SkyColor:
            Take(data, settings.ambientSky);
            return;
        case PatternElement::RenderSettingsType::EquatorColor:
            Take(data, settings.ambientEquator);
            return;
        case PatternElement::RenderSettingsType::GroundColor:
            Take(data, settings.ambientGround);
            return;
        case PatternElement::RenderSettingsType::FogColor:
            Take(data, settings.fogColor);
            return;
        case PatternElement::RenderSettingsType::FogDensity:
            Take(data, settings.fogDensity);
            return;
        case PatternElement::RenderSettingsType::FogStart:
            Take(data, settings.fogStart);
            return;
        case PatternElement::RenderSettingsType::FogEnd:
            Take(data, settings.fogEnd);
            return;
    }
    throw OutOfRangeError("renderSettingsType");
}

void SetVariable(const TargetElement& target, const DataElement& data) {
    const auto set = [&]<typename T>(TemplateVariable<T>* const* variable) {
        if (T value; variable && *variable && Take(data, value)) (*variable)->SetValue(value);
    };
    set(std::get_if<ColorVariable*>(&target.target));
    set(std::get_if<FloatVariable*>(&target.target));
    set(std::get_if<Vector3Variable*>(&target.target));
}
}  // namespace

void PatternElement::SetDataToTarget(const TargetElement& target, const DataElement& data) const {
    if (currentType == PatternElementType::RenderSettings) {
        ChangeRenderSettings(renderSettingsType, data);
        return;
    }
    if (currentType == PatternElementType::SetVariables) {
        SetVariable(target, data);
        return;
    }
    const auto* material = std::get_if<std::shared_ptr<Material>>(&target.target);
    if (!material || !*material) {
        DLog::Error("No target here! Target: Material");
    } else if (currentType == PatternElementType::MaterialChange) {
        ChangeMaterial(**material, *this, data);
    } else if (std::shared_ptr<Material> model; Take(data, model) && model) {
        (*material)->SetShader(model->GetShader());
        (*material)->CopyPropertiesFrom(*model);
    }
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

void ColorScheme::Apply() const {
    ApplyPublic();
    OnApply();
}

}  // namespace game
