#pragma once
#include <string>

namespace game {

// Names a scene in data; converts to the path it is loaded by.
struct SceneReference {
    std::string scenePath;
    operator const std::string&() const { return scenePath; }
};

}  // namespace game
