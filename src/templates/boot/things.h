#pragma once

namespace game {

class ThingCatalogue;

// Everything that levels can place, folder by folder.
void AddAllThings(ThingCatalogue& catalogue);

}  // namespace game
