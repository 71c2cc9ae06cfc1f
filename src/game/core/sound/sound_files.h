#pragma once
#include <string>
#include <vector>

#include "game/core/sound/audio_pack.h"
#include "game/core/sound/music_player.h"

namespace game {

// Reads all files of a folder below content/, in the order of their names: what each sound place sounds like.
//
//     { "sounds": [
//         { "place": "Shoot_Pistol", "variations": 3, "volume": [0.7, 0.8], "pitch": [0.95, 1.05],
//           "layers": [ { "wave": "Noise", "decay": 0.15 }, ... ] },          // see SoundLayer
//         { "place": "Shoot_Revolver", "like": "Shoot_Pistol", "tune": 0.8, "stretch": 1.3 }
//     ] }
//
// A file with a mistake is reported by name, and left out, wholly or in part; the other files count.
std::vector<AudioPack::AudioElement> ReadSoundFiles(const std::string& folder);

// The same for music; each file is a MusicScore with a "type" and a "volume".
std::vector<MusicPack::MusicElement> ReadMusicFiles(const std::string& folder);

// Whether the game needs a sound for this place. Places that need none keep their numbers, as settings may
// store them.
bool IsHeard(AudioPlace place);

}  // namespace game
