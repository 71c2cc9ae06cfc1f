#pragma once
#include "engine/sound/audio_clip.h"

namespace engine {

// What sources need to know of an open device.
struct SoundCard {
    // Another number each time the device is opened; 0 while it is closed. Sound card objects of another
    // session are gone.
    static int Session();
    // The clip in the sound card's memory; 0 while it is still being made, which this call hurries up.
    static unsigned BufferOf(const AudioClipPtr& clip);
    // Ends an OpenAL source of this session without a click.
    static void FadeOut(unsigned source);
};

}  // namespace engine
