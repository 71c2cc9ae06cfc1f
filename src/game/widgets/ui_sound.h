#pragma once

namespace game {

enum class AudioPlace;

// Sounds of the interface are as loud wherever the hero is.
void PlayUiSound(AudioPlace place);

}  // namespace game
