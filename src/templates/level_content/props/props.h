#pragma once

namespace game {

class ThingCatalogue;

// Each kind of thing has its own file.
void AddLevelProps(ThingCatalogue& catalogue);

void AddBasicThings(ThingCatalogue& catalogue);  // a crate and the sun
void AddBalloons(ThingCatalogue& catalogue);
void AddExplosiveBarrels(ThingCatalogue& catalogue);
void AddKeys(ThingCatalogue& catalogue);
void AddPickups(ThingCatalogue& catalogue);
void AddStains(ThingCatalogue& catalogue);

}  // namespace game
