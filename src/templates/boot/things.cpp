#include "templates/boot/things.h"

#include "templates/enemies/enemy_kinds.h"
#include "templates/enemies/zombies/zombies.h"
#include "templates/level/flow/level_ends.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/hazards/hazards.h"
#include "templates/level_content/hostages/hostages.h"
#include "templates/level_content/props/coins.h"
#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/props.h"
#include "templates/modes/frozen/frozen_mode.h"
#include "templates/modes/heaps/reward_heaps.h"
#include "templates/modes/mech/mech_mode.h"
#include "templates/modes/sniper/sniper.h"
#include "templates/modes/tesla/tesla.h"
#include "templates/modes/zombie_modes.h"
#include "templates/tools/range/range_things.h"

namespace game {

void AddAllThings(ThingCatalogue& catalogue) {
    AddLevelEnds(catalogue);
    AddCoins(catalogue);
    AddFurniture(catalogue);
    AddLevelProps(catalogue);
    AddDevices(catalogue);
    AddHazards(catalogue);
    AddHostages(catalogue);
    AddEnemyThings(catalogue);
    AddSleepingZombies(catalogue);
    AddSniperThings(catalogue);
    AddTeslaThings(catalogue);
    AddRewardHeaps(catalogue);
    AddZombieThings(catalogue);
    AddMechThings(catalogue);
    AddFrozenThings(catalogue);
    AddRangeThings(catalogue);
}

}  // namespace game
