#include "templates/level_content/props/props.h"

namespace game {

void AddLevelProps(ThingCatalogue& catalogue) {
    for (const auto add : {AddBalloons, AddDoors, AddExplosiveBarrels, AddKeys, AddPickups, AddSafes})
        add(catalogue);
}

}  // namespace game
