#pragma once
#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class BoxCollider;
class Camera;
class Material;
class Mesh;
class MeshRenderer;
class ParticleSystem;
class SpriteRenderer;
class WorldText;
}  // namespace engine

namespace game {

class MiniGameOverlay;

// The puzzles stand in the world, laid out for a view 1000 metres wide and 1800 high; a longer phone shows
// more above and below. The player looks along Z, so nearer things have a lower z.
namespace overlay {
inline constexpr float kViewWidth = 1000, kViewHeight = 1800;

inline constexpr Color kPanel = Color::Hex(0x3a4a8c), kEdge = Color::Hex(0x232c5c),
                       kFace = Color::Hex(0xe9eef6);

// The place of overlay number `n`, far from the level and from the other overlays.
Vec3 PlaceOf(int n);

// AddFrame adds camera, close button and backdrop to an overlay's object. Call it before the overlay's own
// component is added, and pass the result to that component.
struct Frame {
    Ref<Camera> camera;
    Ref<SceneObject> allVisual;
    Ref<Collider> closeButton;
    Ref<ParticleSystem> winEffect;
    void GiveTo(MiniGameOverlay& overlay) const;
};
Frame AddFrame(SceneObject& object, int place, Vec2 closeButton);

// --- parts; `at` is a part's middle, sizes are whole lengths
MeshRenderer& AddSlab(SceneObject& parent, const char* name, Color color, Vec3 size, Vec3 at,
                      float radius = 20);
MeshRenderer& AddShape(SceneObject& parent, const char* name, std::shared_ptr<Mesh> mesh,
                       std::shared_ptr<Material> paint, Vec3 at);
SpriteRenderer& AddIcon(SceneObject& parent, const char* icon, float size, Vec3 at, Color color = kWhite);
WorldText& AddWords(SceneObject& parent, std::string text, float size, Vec3 at, Color color = kWhite);
BoxCollider& AddTouchBox(SceneObject& object, Vec3 size);
}  // namespace overlay

// Make sure that the level has the overlay that a terminal or safe needs. The first call for each kind
// creates it below `holder`.
void NeedKeypad(SceneObject& holder);
void NeedSafeDial(SceneObject& holder);
void NeedWires(SceneObject& holder);

}  // namespace game
