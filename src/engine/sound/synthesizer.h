#pragma once
#include <cstdint>

#include "engine/core/random.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/sound_patch.h"

namespace engine {

// Adds one layer to a mix, beginning at the sample `start`. `note` is the factor on its pitch, `held` how
// many seconds a sustained layer holds. What lies beyond the end of the mix is cut off, or goes to its
// beginning where `wraps` is set.
void AddLayer(std::vector<float>& mix, int channels, size_t start, const SoundLayer& layer, float note,
              float held, float volume, RandomSource& random, bool wraps);

// The sound of a patch. Variations of one patch differ a little, as two shots of the same gun do.
Samples MakeSound(const SoundPatch& patch, int variation);
AudioClipPtr MakeClip(const SoundPatch& patch, int variation);

// --- treatment of a finished mix
// Adds the sound of a room that falls silent after `seconds`.
void AddEcho(Samples& samples, float amount, float seconds, bool wraps);
// As loud to the ear as every other sound treated with the same target, without ever clipping.
void LevelLoudness(Samples& samples, float target = 0.2f);
// What the ear makes of the loudest moment: the mean strength of a tenth of a second, with little weight on
// bass.
float Loudness(const Samples& samples);

}  // namespace engine
