#include "templates/level/layout/things.h"

namespace game {

void AddAllThings(ThingCatalogue& catalogue) {
    AddLevelEnds(catalogue);
    AddCoins(catalogue);
    AddProps(catalogue);
    AddFurniture(catalogue);
    AddMarks(catalogue);
    AddRangeThings(catalogue);
}

}  // namespace game
