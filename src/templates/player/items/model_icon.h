#pragma once

namespace engine {
class Drawing;
class Mesh;
}  // namespace engine

namespace game {

// Draws a thing that is longer than it is wide from its side, lying across the picture.
void DrawModel(engine::Drawing& drawing, const engine::Mesh& model);
// Draws an arrow up in the corner, the mark of upgrades.
void DrawUpgradeMark(engine::Drawing& drawing);

}  // namespace game
