#pragma once

namespace game {

class ThingCatalogue;

// Adds the things that only test ranges have.
void AddRangeThings(ThingCatalogue& catalogue);

}  // namespace game
