#pragma once

namespace engine {
class Drawing;
class Mesh;
}  // namespace engine

namespace game {

// Draws a long model, such as a weapon, from its side, slanting up to the right.
void DrawModel(engine::Drawing& drawing, const engine::Mesh& model);
// Draws the mark of upgrades, an arrow that points up, in the lower right corner.
void DrawUpgradeMark(engine::Drawing& drawing);

}  // namespace game
