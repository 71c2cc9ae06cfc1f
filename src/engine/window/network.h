#pragma once

namespace engine {

// Whether this computer is connected to a network at all. Sends nothing.
bool IsNetworkReachable();

}  // namespace engine
