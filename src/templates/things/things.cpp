#include "templates/things/things.h"

namespace game {

void AddAllThings(ThingCatalogue& catalogue) {
    AddLevelEnds(catalogue);
    AddProps(catalogue);
    AddFurniture(catalogue);
    AddMarks(catalogue);
    AddRangeThings(catalogue);
}

}  // namespace game
