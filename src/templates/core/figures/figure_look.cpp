#include "templates/core/figures/figure_look.h"

#include "engine/render/material.h"
#include "templates/core/figures/figure_parts.h"

namespace game {

std::shared_ptr<const FigureLook> MakeLook(std::string name, const FigureStyle& style) {
    auto look = std::make_shared<FigureLook>();
    look->name = std::move(name);
    BodyMeasures& m = look->measures;
    for (float* length : {&m.upperLeg, &m.lowerLeg, &m.belly, &m.chest}) *length *= style.height;
    m.shoulderWidth *= 0.4f + 0.6f * style.girth;
    m.hipWidth *= 0.5f + 0.5f * style.girth;

    const auto set = [&](const Mesh& mesh, std::initializer_list<Bone> bones) {
        const std::shared_ptr<Mesh> shared = mesh.Share();
        for (const Bone bone : bones) look->parts[static_cast<int>(bone)] = shared;
    };
    set(parts::Hips(style, m), {Bone::Hips});
    set(parts::Belly(style, m), {Bone::Spine1});
    set(parts::Chest(style, m), {Bone::Spine2});
    set(parts::Head(style, m), {Bone::Head});
    set(parts::UpperArm(style, m), {Bone::LeftArm, Bone::RightArm});
    set(parts::ForeArm(style, m), {Bone::LeftForeArm, Bone::RightForeArm});
    set(parts::Hand(style, m), {Bone::LeftHand, Bone::RightHand});
    set(parts::UpperLeg(style, m), {Bone::LeftUpLeg, Bone::RightUpLeg});
    set(parts::LowerLeg(style, m), {Bone::LeftLeg, Bone::RightLeg});
    set(parts::Foot(style, m), {Bone::LeftFoot, Bone::RightFoot});

    look->material = std::make_shared<Material>("surface");
    look->material->SetName(look->name);
    return look;
}

}  // namespace game
