#include "templates/level_content/hazards/hazards.h"

namespace game {

void AddHazards(ThingCatalogue& catalogue) {
    for (const auto add : {AddHatches, AddPoison, AddSmoke}) add(catalogue);
}

}  // namespace game
