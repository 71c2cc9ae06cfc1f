#pragma once

namespace game {

class ThingCatalogue;

void AddProvingGround(ThingCatalogue& catalogue);

}  // namespace game
