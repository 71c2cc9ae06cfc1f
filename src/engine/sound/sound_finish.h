#pragma once
#include "engine/sound/audio_clip.h"

namespace engine {

// Adds the sound of a room that falls silent after `seconds`. In a loop the end still sounds in the
// beginning.
void AddEcho(Samples& samples, float amount, float seconds, bool loops);

// What the ear makes of the loudest tenth of a second; bass counts little.
float Loudness(const Samples& samples);

// Makes it as loud to the ear as every other sound treated so, without ever clipping.
void LevelLoudness(Samples& samples);

}  // namespace engine
