#pragma once

namespace game {

class ThingCatalogue;

// Adds what levels need for the tower's boss fight, except the boss.
void AddTeslaThings(ThingCatalogue& catalogue);

}  // namespace game
