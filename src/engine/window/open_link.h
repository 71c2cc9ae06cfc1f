#pragma once
#include <string>

namespace engine {

// Opens a page in the player's web browser. Only "https://..." is opened; anything else is reported.
void OpenLink(const std::string& link);

}  // namespace engine
