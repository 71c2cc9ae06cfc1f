#include "engine/window/clipboard.h"

#include <SDL.h>

#include "engine/core/log.h"

namespace engine {

void SetClipboard(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) Log::Error(std::string("clipboard: ") + SDL_GetError());
}

}  // namespace engine
