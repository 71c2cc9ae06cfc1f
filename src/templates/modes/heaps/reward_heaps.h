#pragma once

namespace game {

class ThingCatalogue;

void AddRewardHeaps(ThingCatalogue& catalogue);

}  // namespace game
