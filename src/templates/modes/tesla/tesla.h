#pragma once

namespace game {

class ThingCatalogue;

// What the tower's last fight is made of, besides its boss.
void AddTeslaThings(ThingCatalogue& catalogue);

}  // namespace game
