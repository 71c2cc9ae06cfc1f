#include "game/widgets/ui_sound.h"

#include "game/core/sound/audio_manager.h"

namespace game {

void PlayUiSound(AudioPlace place) { AudioManager::PlayEverywhere(place); }

}  // namespace game
