#include "templates/modes/zombie_modes.h"

#include "engine/scene/scene.h"
#include "game/level/flow/game_mode_controller.h"
#include "templates/modes/infection/infection.h"
#include "templates/modes/survival/survival.h"

namespace game {

void AddZombieModes(Scene& scene) {
    for (GameModeController* controller : scene.FindAll<GameModeController>()) {
        controller->gameModes.push_back(MakeSurvivalMode());
        controller->gameModes.push_back(MakeInfectionMode());
    }
}

void AddZombieThings(ThingCatalogue& catalogue) {
    AddSurvivalThings(catalogue);
    AddInfectionThings(catalogue);
}

}  // namespace game
