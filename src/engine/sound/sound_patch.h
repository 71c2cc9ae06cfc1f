#pragma once
#include <string>
#include <vector>

#include "engine/math/math.h"

namespace engine {

// A value over time. Between two points it moves by an even ratio, as pitch does to the ear, so it stays
// above 0.
class Glide {
public:
    Glide(float constant = 1) : points_{{0, constant}} {}
    explicit Glide(std::vector<Vec2> points) : points_(std::move(points)) {}
    float At(float time) const;
    bool Constant() const { return points_.size() == 1; }
    void Scale(float times, float values);

private:
    std::vector<Vec2> points_;  // x: seconds, y: value
};

enum class Wave { Sine, Triangle, Saw, Square, Noise, Crackle };
enum class FilterKind { None, Low, High, Band };

// One voice of a sound: a wave, how it swells and dies, and what it passes through.
struct SoundLayer {
    Wave wave = Wave::Sine;
    Glide pitch{440.0f};  // in hertz; a factor on the note where an instrument plays it
    float volume = 1;
    float pan = 0;          // -1 left to 1 right, heard in music only
    float delay = 0;        // seconds before it begins
    float attack = 0.002f;  // seconds from silence to full
    float hold = 0;         // seconds at full
    float decay = 0.2f;     // seconds until nothing is heard
    bool sustain = false;   // holds as long as the note is held

    float width = 0.5f;                  // of the square's upper half
    float density = 100;                 // crackles a second
    int voices = 1;                      // played together, spread by `detune`
    float detune = 0;                    // half tones from the lowest voice to the highest
    float vibrato = 0, vibratoRate = 6;  // half tones; times a second
    float tremolo = 0, tremoloRate = 8;  // part of the volume; times a second
    float bend = 0;                      // how far a second wave bends this one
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

    float Length() const { return attack + hold + decay; }
    float End() const { return delay + static_cast<float>(repeats - 1) * every + Length(); }
};

// Everything that a made-up sound consists of.
struct SoundPatch {
    std::string name;
    std::vector<SoundLayer> layers;
    float echo = 0;        // how much of a room is heard
    float echoLength = 0;  // seconds until the room is silent
    float loop = 0;        // seconds after which it can begin anew without a seam; 0: it is heard once
    float spread = 0.5f;   // half tones by which variations may differ

    float Length() const;
    // Higher by the factor `tune`, longer by the factor `stretch`.
    SoundPatch Changed(float tune, float stretch) const;
};

}  // namespace engine
