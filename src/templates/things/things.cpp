#include "templates/things/things.h"

namespace game {

void AddAllThings(ThingCatalogue& catalogue) { AddProps(catalogue); }

}  // namespace game
