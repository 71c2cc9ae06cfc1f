#pragma once
#include "engine/render/mesh.h"
#include "templates/core/figures/figure_look.h"

// The meshes of a figure, each in the space of its bone and painted.
namespace game::parts {

Mesh Head(const FigureStyle& style, const BodyMeasures& m);  // with face, hair and headgear
Mesh Chest(const FigureStyle& style, const BodyMeasures& m);
Mesh Belly(const FigureStyle& style, const BodyMeasures& m);
Mesh Hips(const FigureStyle& style, const BodyMeasures& m);
// Arms and legs are the same on both sides.
Mesh UpperArm(const FigureStyle& style, const BodyMeasures& m);
Mesh ForeArm(const FigureStyle& style, const BodyMeasures& m);
Mesh Hand(const FigureStyle& style, const BodyMeasures& m);
Mesh UpperLeg(const FigureStyle& style, const BodyMeasures& m);
Mesh LowerLeg(const FigureStyle& style, const BodyMeasures& m);
Mesh Foot(const FigureStyle& style, const BodyMeasures& m);

}  // namespace game::parts
