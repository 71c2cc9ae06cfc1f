#pragma once
#include <string>

namespace engine {

void SetClipboard(const std::string& text);

}  // namespace engine
