#include "game/core/units/breakable.h"

#include <utility>

#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void Breakable::Break(Vec3 position, Vec3 impulse) {
    if (std::exchange(broken_, true)) return;
    if (audioPlace != AudioPlace::None) AudioManager::PlayAtPosition(audioPlace, Object().Position());
    BreakVirtual(position, impulse);
}

}  // namespace game
