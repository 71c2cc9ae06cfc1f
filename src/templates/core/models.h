#pragma once
#include <memory>

#include "game/base/game.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace game {

// What solid things wear, in the colours that their meshes are painted with: lit by the level, or shining by
// itself. All share them, so change only copies.
const std::shared_ptr<Material>& SurfacePaint();
const std::shared_ptr<Material>& GlowingPaint();
// What the frozen wear over their own colours.
const std::shared_ptr<Material>& IcePaint();

MeshRenderer& AddModel(SceneObject& object, const std::shared_ptr<Mesh>& mesh,
                       const std::shared_ptr<Material>& material = SurfacePaint());

}  // namespace game
