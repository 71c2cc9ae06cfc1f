#pragma once

namespace game {

class ThingCatalogue;

// Adds the things that only the test range has.
void AddRangeThings(ThingCatalogue& catalogue);

}  // namespace game
