#include "game/widgets/ui_sound.h"

#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void PlayAtHero(AudioPlace place) {
    if (Gameplay::hero) PlayUiSound(place);
}

void PlayUiSound(AudioPlace place) { AudioManager::PlayEverywhere(place); }

}  // namespace game
