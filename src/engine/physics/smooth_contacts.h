#pragma once

namespace engine {

// A wall is built of many boxes, and whoever slides along it would trip over each seam: seen alone, every
// piece ends in an edge. These contacts are turned to push straight out of the wall instead.
void SmoothStaticContacts();

}  // namespace engine
