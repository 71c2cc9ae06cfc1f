#pragma once

namespace game {

enum class AudioPlace;

// Plays a sound of the interface, equally loud wherever the hero is.
void PlayUiSound(AudioPlace place);
// Plays the click of a window that opens or closes. One tap is heard as one click: this does nothing when the
// tapped button, or another window that the same tap opens or closes, clicks already.
void PlayWindowClick(AudioPlace place);

}  // namespace game
