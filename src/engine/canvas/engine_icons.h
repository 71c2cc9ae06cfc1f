#pragma once
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Contour;
class Drawing;

// The icons that are there from the start, by name.
using IconDrawing = void (*)(Drawing&);
const std::vector<std::pair<std::string, IconDrawing>>& EngineIcons();

// Shapes for use in other icons; each fills the picture.
Contour HeartShape();
Contour ShieldShape();

}  // namespace engine
