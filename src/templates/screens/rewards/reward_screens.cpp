#include "templates/screens/rewards/reward_screens.h"

#include "templates/screens/rewards/reward_screen_parts.h"

namespace game {

void AddRewardScreens(SharedScreens& screens) {
    AddBossRewardScreen(screens);
    AddMiniBossRewardScreen(screens);
    AddMissionsRewardScreen(screens);
    AddStealthRewardScreen(screens);
    AddChestScreen(screens);
    AddHeroPresentationScreen(screens);
}

}  // namespace game
