#pragma once

namespace engine {

// Whether this computer is connected to a network at all. Asks nobody outside.
bool IsNetworkReachable();

}  // namespace engine
