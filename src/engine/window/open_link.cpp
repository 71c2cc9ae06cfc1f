#include "engine/window/open_link.h"

#include <SDL.h>

#include "engine/core/log.h"

namespace engine {

void OpenLink(const std::string& link) {
    if (!link.starts_with("https://")) return Log::Error("This is no page of the web: \"" + link + "\"");
    if (SDL_OpenURL(link.c_str()) != 0) Log::Warning("The browser did not open " + link);
}

}  // namespace engine
