#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

// Makes the broken version of a thing out of its intact look, whatever that is in this location: what hangs
// together in the mesh stays together, small parts fly with a big one.
class BreaksIntoPieces final : public Component {
public:
    static constexpr int kOrder = -10;  // before the thing looks for its pieces

    Ref<SceneObject> brokenParent;  // empty and inactive; gets the pieces
    Ref<MeshRenderer> look;
    int pieces = 4;
    float density = 60;  // kilograms a cubic metre of the box around a piece

    void OnStarted() override;
};

// Adds the empty child that the pieces go to.
SceneObject& AddPieces(SceneObject& object, MeshRenderer& look, int pieces = 4);

// A mesh cut into connected parts, around their own middles. Copies of a mesh share them.
struct MeshPiece {
    std::shared_ptr<Mesh> mesh;
    Vec3 middle{0};
    Vec3 size{0};
};
const std::vector<MeshPiece>& PiecesOf(const std::shared_ptr<Mesh>& mesh, int pieces);

}  // namespace game
