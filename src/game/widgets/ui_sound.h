#pragma once

namespace game {

enum class AudioPlace;

// Sounds of the interface come from where the hero stands. Without him there is no click.
void PlayAtHero(AudioPlace place);
// The same for what must be heard also without him: it comes from the camera then.
void PlayUiSound(AudioPlace place);

}  // namespace game
