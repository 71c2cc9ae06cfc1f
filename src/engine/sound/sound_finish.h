#pragma once
#include "engine/sound/audio_clip.h"

namespace engine {

// Adds the sound of a room that falls silent after `seconds`. In a loop the echo of the end is heard in the
// beginning.
void AddEcho(Samples& samples, float amount, float seconds, bool loops);

// How loud the loudest tenth of a second is to the ear; bass counts little.
float Loudness(const Samples& samples);

// Brings the sound to the loudness that the sounds of the game share, without ever clipping. A short click
// stays quieter.
void LevelLoudness(Samples& samples);

}  // namespace engine
