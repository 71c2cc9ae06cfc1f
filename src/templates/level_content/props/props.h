#pragma once

namespace game {

class ThingCatalogue;

// One file for each kind of thing.
void AddLevelProps(ThingCatalogue& catalogue);

void AddBalloons(ThingCatalogue& catalogue);
void AddDoors(ThingCatalogue& catalogue);
void AddExplosiveBarrels(ThingCatalogue& catalogue);
void AddKeys(ThingCatalogue& catalogue);
void AddPickups(ThingCatalogue& catalogue);
void AddSafes(ThingCatalogue& catalogue);

}  // namespace game
