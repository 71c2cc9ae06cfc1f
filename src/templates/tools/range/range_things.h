#pragma once

namespace game {

class ThingCatalogue;

// What stands on the test range alone.
void AddRangeThings(ThingCatalogue& catalogue);

}  // namespace game
