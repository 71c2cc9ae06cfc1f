#pragma once

namespace game {

class ThingCatalogue;

// A place to look at the weapons of the heroes, a few at a time.
void AddArmoury(ThingCatalogue& catalogue);

}  // namespace game
