#pragma once
#include "engine/core/random.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/sound_patch.h"

namespace engine {

// The sound of a patch. Variations of one patch differ a little, as two shots of the same gun do.
Samples MakeSound(const SoundPatch& patch, int variation);
AudioClipPtr MakeClip(const SoundPatch& patch, int variation);

// --- what sounds and music are put together from
// Adds a layer to a mix of one channel, all its repeats included. `note` is a factor on its pitch, `held` the
// seconds that it lasts where it sustains. What goes beyond the end is cut off, or goes on at the beginning
// where the mix wraps.
void AddLayer(Samples& mix, const SoundLayer& layer, float note, float held, RandomSource& random,
              bool wraps);
// Adds a sound of one channel; `pan` goes from -1, left, to 1, right.
void Mix(Samples& into, const Samples& sound, float start, float volume, float pan, bool wraps);

}  // namespace engine
