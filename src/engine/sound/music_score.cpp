#include "engine/sound/music_score.h"

#include <cmath>
#include <sstream>

#include "engine/core/error.h"
#include "engine/sound/sound_finish.h"
#include "engine/sound/synthesizer.h"

namespace engine {
namespace {
struct Stroke {
    int step = 0;
    int steps = 1;             // for which it is held
    std::vector<float> notes;  // as factors on A4
    float strength = 1;
};
struct Line {
    std::vector<Stroke> strokes;
    int steps = 0;
};

Stroke ReadWord(const std::string& word) {
    if (word == "X" || word == "x" || word == "o")
        return {.notes = {1}, .strength = word == "X" ? 1.25f : word == "x" ? 1 : 0.45f};
    Stroke stroke;
    std::istringstream notes(word);
    for (std::string note; std::getline(notes, note, '+');) {
        const float pitch = NotePitch(note);
        if (pitch <= 0) throw Error("'" + word + "' is no note, chord, stroke, '-' or '.'");
        stroke.notes.push_back(pitch / 440);
    }
    return stroke;
}

Line ReadLine(const std::string& text) {
    Line line;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        if (word == "-") {
            if (!line.strokes.empty()) ++line.strokes.back().steps;
        } else if (word != ".") {
            line.strokes.push_back(ReadWord(word));
            line.strokes.back().step = line.steps;
        }
        ++line.steps;
    }
    return line;
}

class Player {
public:
    explicit Player(const MusicScore& score) : score_(score), beat_(60 / score.tempo), random_(7) {
        mix_.channels = 2;
        mix_.values.resize(2 * std::max<size_t>(1, Samples::Count(score.Length())));
    }
    Samples Play() {
        for (const MusicScore::Track& track : score_.tracks)
            for (size_t part = 0; part < score_.form.size(); ++part) {
                const auto line = track.lines.find(std::string(1, score_.form[part]));
                if (line == track.lines.end()) continue;
                PlayLine(track, ReadLine(line->second), static_cast<float>(part) * score_.PartLength());
            }
        return std::move(mix_);
    }

private:
    void PlayLine(const MusicScore::Track& track, const Line& line, float start) {
        const SoundPatch& instrument = score_.instruments.at(track.instrument);
        const int steps =
            static_cast<int>(std::lround(static_cast<float>(score_.beats * score_.bars) / track.step));
        for (int round = 0; line.steps > 0 && round < steps; round += line.steps)
            for (const Stroke& stroke : line.strokes) {
                const int step = round + stroke.step;
                if (step >= steps) break;
                float time = static_cast<float>(step) * track.step;
                if (std::fmod(time, 0.5f) == 0.25f) time += 0.25f * score_.swing;
                const float held = static_cast<float>(stroke.steps) * track.step * beat_ * 0.92f;
                // The volume varies a little, as if a musician played.
                const float volume = track.volume * stroke.strength * random_.Range(0.9f, 1.05f);
                for (const float note : stroke.notes)
                    Mix(mix_, Note(track.instrument, instrument, note, held), start + time * beat_,
                        volume / std::sqrt(static_cast<float>(stroke.notes.size())), track.pan, true);
            }
    }

    const Samples& Note(const std::string& name, const SoundPatch& instrument, float note, float held) {
        Samples& sound = notes_[{name, note, held}];
        if (!sound.values.empty()) return sound;
        float length = 0;
        for (const SoundLayer& layer : instrument.layers)
            length = std::max(length, layer.End() + (layer.sustain ? held : 0));
        sound.values.resize(Samples::Count(length) + 1);
        for (const SoundLayer& layer : instrument.layers) AddLayer(sound, layer, note, held, random_, false);
        return sound;
    }

    const MusicScore& score_;
    const float beat_;  // seconds
    RandomSource random_;
    Samples mix_;
    std::map<std::tuple<std::string, float, float>, Samples> notes_;
};
}  // namespace

namespace {
constexpr float kLongest = 600;  // seconds
}

void CheckScore(const MusicScore& score) {
    const auto between = [](auto value, auto lowest, auto highest) {
        return value >= lowest && value <= highest;
    };
    if (!between(score.tempo, 20, 400) || !between(score.beats, 1, 32) || !between(score.bars, 1, 64) ||
        !between(score.form.size(), 1u, 64u))
        throw Error("expected a tempo of 20 to 400, 1 to 32 beats, 1 to 64 bars and a form of 1 to 64 parts");
    if (score.Length() > kLongest) throw Error("it is longer than ten minutes");
    for (const auto& [name, instrument] : score.instruments) {
        try {
            CheckPatch(instrument);
        } catch (const Error& error) {
            throw Error("instrument " + name + ": " + error.what());
        }
    }
    for (const MusicScore::Track& track : score.tracks) {
        if (!score.instruments.contains(track.instrument))
            throw Error("nobody plays the instrument '" + track.instrument + "'");
        if (!between(track.step, 1 / 64.0f, 64))
            throw Error(track.instrument + ": expected a step of 1/64 to 64");
        for (const auto& [part, line] : track.lines) {
            try {
                ReadLine(line);
            } catch (const Error& error) {
                throw Error(track.instrument + ", part " + part + ": " + error.what());
            }
        }
    }
}

Samples MakeMusic(const MusicScore& score) {
    Samples music = Player(score).Play();
    if (score.echo > 0) AddEcho(music, score.echo, score.echoLength, true);
    LevelLoudness(music);
    return music;
}

}  // namespace engine
