#pragma once

namespace game {

class ThingCatalogue;

void AddShowcase(ThingCatalogue& catalogue);

}  // namespace game
