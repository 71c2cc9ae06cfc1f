#pragma once

namespace game {

class ThingCatalogue;

// Everything that levels can place, folder by folder.
void AddAllThings(ThingCatalogue& catalogue);

void AddLevelEnds(ThingCatalogue& catalogue);
void AddCoins(ThingCatalogue& catalogue);
void AddProps(ThingCatalogue& catalogue);
void AddFurniture(ThingCatalogue& catalogue);
void AddEnemyThings(ThingCatalogue& catalogue);
void AddRangeThings(ThingCatalogue& catalogue);

}  // namespace game
