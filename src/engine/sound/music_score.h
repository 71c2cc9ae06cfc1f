#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/sound_patch.h"

namespace engine {

// A piece of music, written down. It begins anew without a seam.
//
// Its form names the parts in their order, "AABA"; each is `bars` long. A track has a line for each part in
// which it plays. A line goes step by step, and again from its beginning until the part is over:
//
//     "A1 - . A2 | C3+E3+G3 - - -"     a note, held for a second step, silence, ...; bars may be marked
//     "X . o . x . o ."                 drums: loud, soft and normal strokes
struct MusicScore {
    struct Track {
        std::string instrument;
        float volume = 1;
        float pan = 0;      // -1 left to 1 right
        float step = 0.25;  // beats
        std::map<std::string, std::string> lines;

        FIELDS(instrument, volume, pan, step, lines)
    };

    std::string name;
    float tempo = 100;  // beats a minute
    int beats = 4;      // in a bar
    int bars = 4;       // in a part
    float swing = 0;    // how late every second quarter of a beat comes, as a fraction of a quarter
    std::string form = "A";
    float echo = 0.15f;
    float echoLength = 1;                           // seconds
    std::map<std::string, SoundPatch> instruments;  // written as they sound on A4
    std::vector<Track> tracks;

    FIELDS(tempo, beats, bars, swing, form, echo, echoLength, instruments, tracks)
    float PartLength() const { return static_cast<float>(beats * bars) * 60 / tempo; }  // seconds
    float Length() const { return PartLength() * static_cast<float>(form.size()); }     // seconds
};

// Raises an error that names what is wrong, such as a word that cannot be played, with its track.
void CheckScore(const MusicScore& score);
Samples MakeMusic(const MusicScore& score);

}  // namespace engine
