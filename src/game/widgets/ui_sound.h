#pragma once

namespace game {

enum class AudioPlace;

// Plays a sound of the interface, equally loud wherever the hero is.
void PlayUiSound(AudioPlace place);
// Plays the click of a window that opens or closes. One tap should be heard as one click: this does nothing
// when a click has just begun, such as that of another window which the same tap opens or closes.
void PlayWindowClick(AudioPlace place);

}  // namespace game
