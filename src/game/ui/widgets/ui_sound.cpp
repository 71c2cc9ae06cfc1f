#include "game/ui/widgets/ui_sound.h"

#include "engine/scene/world.h"
#include "engine/sound/audio_source.h"
#include "game/core/sound/audio_manager.h"
#include "game/player/character/character.h"

namespace game {
namespace {
void PlayFrom(const Component* source, AudioPlace place) {
    if (source) AudioManager::PlayAtPosition(place, source->Object().Position());
}
}  // namespace

void PlayAtHero(AudioPlace place) { PlayFrom(Character::instance.Get(), place); }

void PlayUiSound(AudioPlace place) {
    const Component* hero = Character::instance.Get();
    PlayFrom(hero ? hero : World::Current().FindFirst<AudioListener>(), place);
}

}  // namespace game
