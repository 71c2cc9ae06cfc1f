#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace engine {

// The pitch of a note by its name: "A4" is 440 hertz, "C#5", "Bb3". 0 for anything else.
float NotePitch(std::string_view name);

// A value over the life of a sound: its points lie evenly between beginning and end. Between two points the
// value changes exponentially, so that the ear hears a pitch glide evenly. Data files write 440, "A4",
// [880, 220] or ["C5", 300, 300].
class Glide {
public:
    Glide(float constant = 1) : points_{constant} {}
    explicit Glide(std::vector<float> points);  // above 0
    float At(float part) const;                 // of its life, 0 to 1
    void Scale(float factor);

private:
    std::vector<float> points_;
};
struct JsonNode;
void ReadJson(const JsonNode& node, Glide& glide);
nlohmann::ordered_json WriteJson(const Glide& glide);  // always null: sounds are only read

enum class Wave { Sine, Triangle, Saw, Square, Noise, Crackle };
enum class FilterKind { None, Low, High, Band };

// One of the waves that a sound is mixed from: how it swells and dies, and which filter it passes through.
struct SoundLayer {
    Wave wave = Wave::Sine;
    Glide pitch{440.0f};  // in hertz; of an instrument, as it sounds on the note A4
    float volume = 1;
    float delay = 0;        // seconds before it begins
    float attack = 0.002f;  // seconds from silence to full volume
    float hold = 0;         // seconds at full volume
    float decay = 0.2f;     // seconds until nothing is heard
    bool sustain = false;   // holds as long as the note is held

    float width = 0.5f;                  // fraction of a Square wave that is high
    float density = 100;                 // crackles a second
    int voices = 1;                      // played together, spread by `detune`
    float detune = 0;                    // half tones from the lowest voice to the highest
    float vibrato = 0, vibratoRate = 6;  // half tones; times a second
    float tremolo = 0, tremoloRate = 8;  // fraction of the volume; times a second
    float bend = 0;                      // how far a second wave shifts the phase of Sine or Triangle (FM)
    float bendRatio = 2;                 // that wave's pitch as a factor on this one's
    float bendDecay = 0;                 // seconds until the bending is gone; 0: it stays

    FilterKind filter = FilterKind::None;
    Glide cutoff{1000.0f};  // in hertz
    float resonance = 0.7f;
    float drive = 0;  // distortion

    int repeats = 1;
    float every = 0.1f;     // seconds between repeats
    float repeatPitch = 1;  // factors from one repeat to the next
    float repeatVolume = 1;
    std::vector<float> steps;  // a tune: half tones above the pitch, one for each repeat; replaces `repeats`

    FIELDS(wave, pitch, volume, delay, attack, hold, decay, sustain, width, density, voices, detune, vibrato,
           vibratoRate, tremolo, tremoloRate, bend, bendRatio, bendDecay, filter, cutoff, resonance, drive,
           repeats, every, repeatPitch, repeatVolume, steps)
    float Length() const { return attack + hold + decay; }
    int Repeats() const { return steps.empty() ? repeats : static_cast<int>(steps.size()); }
    float End() const { return delay + static_cast<float>(Repeats() - 1) * every + Length(); }
};

// Everything that a synthesised sound consists of.
struct SoundPatch {
    std::string name;
    std::vector<SoundLayer> layers;
    float echo = 0;        // how much of a room is heard
    float echoLength = 0;  // seconds until the room is silent
    float loop = 0;        // seconds after which it can begin anew without a seam; 0: it is heard once
    float spread = 0.5f;   // half tones, up or down, by which variations may differ from the first

    FIELDS(layers, echo, echoLength, loop, spread)
    float Length() const;
    // Higher by the factor `tune`, longer by the factor `stretch`.
    SoundPatch Changed(float tune, float stretch) const;
};

// Raises an error that names the value that is out of range.
void CheckPatch(const SoundPatch& patch);

}  // namespace engine
