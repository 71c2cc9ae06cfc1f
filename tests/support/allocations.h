#pragma once
#include <cstdint>

// Memory blocks that were asked for since the program began, by us and by every library. Always 0 with the
// address sanitizer, which counts in its own way.
int64_t Allocations();
