#pragma once
#include "engine/sound/audio_clip.h"

namespace engine {

// The way to the sound card. It is opened only for a game in a window. While it is closed, sources only keep
// track of the time.
class SoundDevice {
public:
    // False, with a warning, when there is no way to make a sound. Nothing else in the game changes by it.
    static bool Open();
    // Call this as often as you like after Open: if there was no device, or it was pulled out or its server
    // ended, this opens the one that is there by now.
    static void KeepOpen();
    static void Close();
    static bool IsOpen();

    // Has the clip made in the background, so that its first sound does not come late.
    static void Prepare(const AudioClipPtr& clip);
};

}  // namespace engine
