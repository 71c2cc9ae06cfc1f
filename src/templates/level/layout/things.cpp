#include "templates/level/layout/things.h"

namespace game {

void AddAllThings(ThingCatalogue& catalogue) {
    AddLevelEnds(catalogue);
    AddCoins(catalogue);
    AddProps(catalogue);
    AddFurniture(catalogue);
    AddEnemyThings(catalogue);
    AddMarks(catalogue);
    AddRangeThings(catalogue);
}

}  // namespace game
