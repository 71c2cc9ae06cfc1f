#include "game/widgets/ui_sound.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"

namespace game {

void PlayUiSound(AudioPlace place) { AudioManager::PlayEverywhere(place); }

void PlayWindowClick(AudioPlace place) {
    const auto clicks = [](const AudioEmitter* sound) {
        const AudioPlace heard = sound->MyPlace();
        return sound->BeginsNow() &&
               (heard == AudioPlace::Button_Click || heard == AudioPlace::UI_Button_Click);
    };
    if (std::ranges::none_of(World::Current().FindAll<AudioEmitter>(), clicks)) PlayUiSound(place);
}

}  // namespace game
