#include "game/widgets/ui_sound.h"

#include "engine/scene/world.h"
#include "engine/sound/audio_source.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
void PlayFrom(const SceneObject* source, AudioPlace place) {
    if (source) AudioManager::PlayAtPosition(place, source->Position());
}
}  // namespace

void PlayAtHero(AudioPlace place) { PlayFrom(Gameplay::hero.Get(), place); }

void PlayUiSound(AudioPlace place) {
    if (Gameplay::hero) return PlayAtHero(place);
    const AudioListener* ears = World::Current().FindFirst<AudioListener>();
    PlayFrom(ears ? &ears->Object() : nullptr, place);
}

}  // namespace game
