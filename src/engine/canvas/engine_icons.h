#pragma once
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Drawing;

// The icons that are there from the start, by name.
using IconDrawing = void (*)(Drawing&);
const std::vector<std::pair<std::string, IconDrawing>>& EngineIcons();

}  // namespace engine
