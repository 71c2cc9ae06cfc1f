#include "templates/level_content/props/props.h"

namespace game {

void AddLevelProps(ThingCatalogue& catalogue) {
    for (const auto add : {AddBasicThings, AddBalloons, AddExplosiveBarrels, AddKeys, AddPickups, AddStains})
        add(catalogue);
}

}  // namespace game
