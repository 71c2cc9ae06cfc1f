#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

// Cuts a thing's mesh into the pieces that fly when it breaks, whatever mesh this location has given it.
// Connected parts of the mesh stay together, and small parts join a big one.
class BreaksIntoPieces final : public Component {
public:
    static constexpr int kOrder = -10;  // before the thing's own component looks for the pieces

    Ref<SceneObject> brokenParent;  // empty and inactive; gets the pieces
    Ref<MeshRenderer> look;
    int pieces = 4;
    float density = 60;  // kilograms a cubic metre of a piece's collider

    void OnStarted() override;
};

// Adds the empty child that the pieces go to.
SceneObject& AddPieces(SceneObject& object, MeshRenderer& look, int pieces = 4);

// A piece of a cut mesh, with its corners relative to the piece's middle. Things with the same mesh share its
// pieces.
struct MeshPiece {
    std::shared_ptr<Mesh> mesh;
    Vec3 middle{0};
    Vec3 size{0};
};
const std::vector<MeshPiece>& PiecesOf(const std::shared_ptr<Mesh>& mesh, int pieces);

}  // namespace game
