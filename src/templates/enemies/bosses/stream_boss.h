#pragma once
#include <memory>

#include "game/core/sound/audio_places.h"
#include "game/enemies/body/buffs.h"
#include "templates/enemies/parts/walker.h"

namespace game {

// A boss who sprays a liquid that clings to the hero, and leaves puddles of it where he runs.
struct StreamBoss {
    const char* id = "";
    std::shared_ptr<const FigureLook> look;
    Color tank, stream, shine;
    std::shared_ptr<Buff> clings;
    const Template* puddle = nullptr;
    AudioPlace attackSound = AudioPlace::None, hitSound = AudioPlace::None;
};
void BuildStreamBoss(SceneObject& enemy, const StreamBoss& plan);

}  // namespace game
