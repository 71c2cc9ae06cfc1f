#pragma once

namespace game {

enum class AudioPlace;

// Sounds of the interface are as loud wherever the hero is.
void PlayUiSound(AudioPlace place);
// The same where there is one; without him there is no click.
void PlayAtHero(AudioPlace place);

}  // namespace game
