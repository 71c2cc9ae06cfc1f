#pragma once

namespace game {

class ThingCatalogue;

// A place to look at all weapons of the heroes.
void AddArmoury(ThingCatalogue& catalogue);

}  // namespace game
