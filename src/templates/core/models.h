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

// The materials of solid things, which show the vertex colours of their meshes: lit by the level, or glowing
// by themselves. All objects share them, so change only copies.
const std::shared_ptr<Material>& SurfacePaint();
const std::shared_ptr<Material>& GlowingPaint();
// The material of frozen characters, which tints their own colours.
const std::shared_ptr<Material>& IcePaint();

MeshRenderer& AddModel(SceneObject& object, const std::shared_ptr<Mesh>& mesh,
                       const std::shared_ptr<Material>& material = SurfacePaint());

}  // namespace game
