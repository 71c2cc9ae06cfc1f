#include "templates/modes/mech/mech_mode.h"

#include "engine/data/record.h"
#include "engine/scene/scene.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/intros/intros.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_hijack_mode.h"
#include "templates/level_content/hazards/cold.h"

namespace game {

void AddMechThings(ThingCatalogue& catalogue) {
    AddMechAndCage(catalogue);
    AddMechCourse(catalogue);
    AddMechEnemies(catalogue);
}

void AddMechMode(Scene& scene) {
    if (scene.FindAll<Mech>().empty()) return;
    AddSnowStorm(scene);
    auto mode =
        std::make_unique<GameModeMechHijack>(ReadContentRecord<MechHijackConfig>("modes/ice_base/mech.json"));
    mode->intro = &scene.Create("Mech intro").AddComponent<MechHijackIntro>();
    scene.FindAll<GameModeController>().front()->gameModes.push_back(std::move(mode));
}

}  // namespace game
