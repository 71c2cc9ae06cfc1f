#include "game/core/props/breakable.h"

#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void Breakable::Break(Vec3 position, Vec3 impulse) {
    if (std::exchange(broken_, true)) return;
    AudioManager::PlayAtPosition(audioPlace, Object().Position());
    BreakVirtual(position, impulse);
}

}  // namespace game
