#pragma once

namespace game {

enum class AudioPlace;

// Sounds of the interface are as loud wherever the hero is.
void PlayUiSound(AudioPlace place);
// The click of a window that comes or goes. One tap is heard as one click: a window is silent when the key,
// or another window that the same tap moves, clicks already.
void PlayWindowClick(AudioPlace place);

}  // namespace game
