#include "game/core/look/colorify_material_data.h"

#include "engine/render/material.h"
#include "engine/tweens/tween.h"

namespace game {
namespace {
const PropertyId kEnabled = "_ModColorEnabled", kSaturation = "_Saturation";
const PropertyId kRed = "_ModR", kGreen = "_ModG", kBlue = "_ModB";
}  // namespace

void ColorifyMaterialData::ApplyMaterial(Material& material) const {
    material.SetInt(kEnabled, 1);
    material.SetFloat(kSaturation, saturation);
    material.SetFloat(kRed, modRed);
    material.SetFloat(kGreen, modGreen);
    material.SetFloat(kBlue, modBlue);
}

void ColorifyMaterialData::Revert(Material& material) {
    ColorifyMaterialData{0, 0, 0, 0}.ApplyMaterial(material);
}

void ColorifyMaterialData::LerpMaterial(Material& material, float seconds, float delay) const {
    ColorifyMaterialData{}.ApplyMaterial(material);
    const auto lerp = [&](PropertyId property, float from, float to) {
        tween::Value(&material, from, to, seconds, [&material, property](float value) {
            material.SetFloat(property, value);
        }).SetDelay(delay);
    };
    lerp(kSaturation, 1, saturation);
    lerp(kRed, 0, modRed);
    lerp(kGreen, 0, modGreen);
    lerp(kBlue, 0, modBlue);
}

std::shared_ptr<Material> ColorifyMaterialData::CopyAndApplyMaterial(Material& material) const {
    auto copy = std::make_shared<Material>(material);
    ApplyMaterial(material);
    return copy;
}

}  // namespace game
