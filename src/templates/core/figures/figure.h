#pragma once
#include <memory>

#include "templates/core/figures/figure_look.h"

namespace engine {
class AimSolver;
class Animator;
class AnimatorGraph;
class BodyRenderer;
class SceneObject;
class Skeleton;
}  // namespace engine

namespace game {

// What a character template goes on with.
struct Figure {
    Skeleton& skeleton;  // on the hips, the root of the bones
    BodyRenderer& body;  // on a child "Body"
    AimSolver& aimer;    // on a child "Aimer", switched off
};

// Gives a character its bones and its body, as children of the object.
Figure BuildFigure(SceneObject& character, const FigureLook& look);
// The same with an animator on the character itself.
Figure BuildFigure(SceneObject& character, const FigureLook& look,
                   std::shared_ptr<const AnimatorGraph> graph);

// Exchanges meshes and materials; the bones stay.
void Dress(BodyRenderer& body, const Skeleton& skeleton, const FigureLook& look);

}  // namespace game
