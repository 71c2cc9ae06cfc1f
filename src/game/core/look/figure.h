#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/animation/body_measures.h"
#include "engine/animation/bones.h"
#include "game/base/game.h"

namespace engine {
class AimSolver;
class Animator;
class AnimatorGraph;
class BodyRenderer;
class Material;
class Mesh;
class SceneObject;
class Skeleton;
}  // namespace engine

namespace game {

// The parts of a figure: a mesh for each bone that shows something, in the bone's space. All figures of one
// look share them. To change a part, replace its mesh; to add something to a part, copy its mesh and add to
// the copy.
struct FigureLook {
    std::string name;
    BodyMeasures measures;
    std::array<std::shared_ptr<Mesh>, kBoneCount> parts;
    std::shared_ptr<Material> material;

    // A cape hangs from a place on the back and swings; it may be null.
    std::shared_ptr<Mesh> cape;
    Vec3 capePlace{0};
};

// The parts of a new figure that the character's template sets up further.
struct Figure {
    Skeleton& skeleton;  // on the hips, the root of the bones
    BodyRenderer& body;  // on a child "Body"
    AimSolver& aimer;    // on a child "Aimer", switched off
};

// Gives a character its bones and its body, as children of the object.
Figure BuildFigure(SceneObject& character, const FigureLook& look);
// As above, and adds an animator to the character itself.
Figure BuildFigure(SceneObject& character, const FigureLook& look,
                   std::shared_ptr<const AnimatorGraph> graph);

// Exchanges meshes and materials; the bones stay.
void Dress(BodyRenderer& body, const Skeleton& skeleton, const FigureLook& look);

}  // namespace game
