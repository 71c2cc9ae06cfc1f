#include "engine/sound/synthesizer.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/sound_finish.h"

namespace engine {
namespace {
constexpr float kRate = Samples::kRate;
constexpr int kBlock = 32;  // samples between two updates of values that change slowly

float HalfTones(float count) { return std::exp2(count / 12); }

// Smooths the jump of a saw or square wave (PolyBLEP), which would cause aliasing at high pitches.
float Edge(float phase, float step) {
    if (phase < step) {
        phase /= step;
        return phase + phase - phase * phase - 1;
    }
    if (phase > 1 - step) {
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }
    return 0;
}

float Turn(float turns) { return std::sin((turns - std::floor(turns)) * 2 * kPi); }

// A state-variable filter that stays stable while its cutoff moves.
class Filter {
public:
    Filter(FilterKind kind, float resonance) : kind_(kind), damping_(1 / std::max(resonance, 0.1f)) {}
    void Tune(float cutoff) {
        g_ = std::tan(kPi * std::clamp(cutoff, 10.0f, kRate * 0.45f) / kRate);
        a1_ = 1 / (1 + g_ * (g_ + damping_));
    }
    float Pass(float in) {
        const float high = in - low_;
        const float band = a1_ * (band_ + g_ * high);
        const float low = low_ + g_ * band;
        band_ = 2 * band - band_;
        low_ = 2 * low - low_;
        switch (kind_) {
            case FilterKind::Low:
                return low;
            case FilterKind::High:
                return in - damping_ * band - low;
            case FilterKind::Band:
                return damping_ * band;
            default:
                return in;
        }
    }

private:
    FilterKind kind_;
    float damping_, g_ = 0, a1_ = 0, band_ = 0, low_ = 0;
};

class Oscillator {
public:
    Oscillator(const SoundLayer& layer, RandomSource& random) : layer_(layer), random_(random) {
        phase_ = layer.voices > 1 ? random.Value() : 0;
    }
    float Next(float pitch, float bend) {
        const float step = std::min(pitch / kRate, 0.5f);
        phase_ += step;
        phase_ -= std::floor(phase_);
        if (bend > 0) {
            bendPhase_ += step * layer_.bendRatio;
            bendPhase_ -= std::floor(bendPhase_);
        }
        const float phase = bend > 0 ? phase_ + bend * Turn(bendPhase_) : phase_;
        switch (layer_.wave) {
            case Wave::Sine:
                return Turn(phase);
            case Wave::Triangle:
                return 1 - 4 * std::abs(phase - std::floor(phase) - 0.5f);
            case Wave::Saw:
                return 2 * phase_ - 1 - Edge(phase_, step);
            case Wave::Square: {
                const float fall = phase_ + 1 - layer_.width;
                return (phase_ < layer_.width ? 1.0f : -1.0f) + 1 - 2 * layer_.width + Edge(phase_, step) -
                       Edge(fall - std::floor(fall), step);
            }
            case Wave::Noise:
                return random_.Value() * 2 - 1;
            case Wave::Crackle:
                return random_.Value() * kRate < layer_.density ? (random_.Value() * 2 - 1) * 12 : 0;
        }
        return 0;
    }

private:
    const SoundLayer& layer_;
    RandomSource& random_;
    float phase_ = 0, bendPhase_ = 0;
};

// How loud the layer is at a moment: up evenly, then down as struck things fall silent.
class Envelope {
public:
    Envelope(const SoundLayer& layer, float hold)
        : attack_(std::max(layer.attack, 0.0005f)),
          fall_(attack_ + hold),
          decay_(std::max(layer.decay, 0.002f)) {}
    // For a layer that sounds all through a loop: its end fades into its beginning, equally loud all along.
    static Envelope Endless(const SoundLayer& layer, float loop) {
        Envelope envelope(layer, loop);
        envelope.attack_ = envelope.decay_ = std::clamp(layer.attack, 0.05f, loop / 2);
        envelope.fall_ = loop;
        envelope.endless_ = true;
        return envelope;
    }
    float End() const { return fall_ + decay_; }
    float At(float time) const {
        if (time < attack_) return endless_ ? std::sqrt(time / attack_) : time / attack_;
        if (time < fall_) return 1;
        const float part = (time - fall_) / decay_;
        if (part >= 1) return 0;
        return endless_ ? std::sqrt(1 - part) : std::exp(-3.5f * part) * (1 - part);
    }

private:
    float attack_, fall_, decay_;
    bool endless_ = false;
};

// Scales the sound so that its loudest fortieth of a second is as strong as in every other layer.
void Level(std::vector<float>& sound) {
    float loudest = 0, sum = 0;
    constexpr size_t kWindow = Samples::kRate / 40;
    for (size_t i = 0; i < sound.size(); ++i) {
        sum += sound[i] * sound[i];
        if ((i + 1) % kWindow != 0 && i + 1 != sound.size()) continue;
        loudest = std::max(loudest, sum);
        sum = 0;
    }
    if (loudest > 0)
        for (float& value : sound) value *= 0.25f / std::sqrt(loudest / kWindow);
}

// One repeat of a layer, as loud as every other layer before its volume is applied.
std::vector<float> Sound(const SoundLayer& layer, float note, const Envelope& envelope,
                         RandomSource& random) {
    Filter filter(layer.filter, layer.resonance);
    std::vector<Oscillator> voices;
    for (int i = 0; i < layer.voices; ++i) voices.emplace_back(layer, random);
    std::vector<float> sound(Samples::Count(envelope.End()));

    float strength = 0, strengthStep = 0, pitch = 0, bend = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        if (i % kBlock == 0) {
            const float time = static_cast<float>(i) / kRate, part = time / envelope.End();
            const auto strengthAt = [&](float at) {
                return envelope.At(at) *
                       (1 - layer.tremolo * (0.5f - 0.5f * Turn(at * layer.tremoloRate + 0.25f)));
            };
            strength = strengthAt(time);
            strengthStep = (strengthAt(time + kBlock / kRate) - strength) / kBlock;
            pitch = layer.pitch.At(part) * note;
            if (layer.vibrato > 0) pitch *= HalfTones(layer.vibrato * Turn(time * layer.vibratoRate));
            bend = layer.bendDecay > 0 ? layer.bend * std::exp(-5 * time / layer.bendDecay) : layer.bend;
            if (layer.filter != FilterKind::None) filter.Tune(layer.cutoff.At(part));
        }
        float value = 0;
        for (size_t voice = 0; voice < voices.size(); ++voice) {
            const float apart =
                voices.size() == 1 ? 0
                                   : static_cast<float>(voice) / static_cast<float>(voices.size() - 1) - 0.5f;
            value += voices[voice].Next(pitch * (1 + apart * layer.detune * 0.0595f), bend);
        }
        if (layer.drive > 0) value = std::tanh(value * (1 + layer.drive));
        if (layer.filter != FilterKind::None) value = filter.Pass(value);
        sound[i] = value * strength;
        strength += strengthStep;
    }

    Level(sound);
    return sound;
}

}  // namespace

void AddLayer(Samples& mix, const SoundLayer& layer, float note, float held, RandomSource& random,
              bool wraps) {
    const size_t frames = mix.values.size() / static_cast<size_t>(mix.channels);
    const Envelope envelope =
        wraps && layer.sustain && Samples::Count(held) >= frames
            ? Envelope::Endless(layer, held)
            : Envelope(layer, layer.sustain ? std::max(0.0f, held - layer.attack) : layer.hold);
    float volume = layer.volume;
    for (int repeat = 0; repeat < layer.Repeats(); ++repeat) {
        const float delay = layer.delay + static_cast<float>(repeat) * layer.every;
        const float step = layer.steps.empty() ? 1 : HalfTones(layer.steps[static_cast<size_t>(repeat)]);
        Mix(mix, {Sound(layer, note * step, envelope, random)}, delay, volume, 0, wraps);
        note *= layer.repeatPitch;
        volume *= layer.repeatVolume;
    }
}

void Mix(Samples& into, const Samples& sound, float start, float volume, float pan, bool wraps) {
    const size_t frames = into.values.size() / static_cast<size_t>(into.channels),
                 from = Samples::Count(start);
    const float side = (std::clamp(pan, -1.0f, 1.0f) + 1) * kPi / 4;
    const float left = std::cos(side) * std::sqrt(2.0f) * volume,
                right = std::sin(side) * std::sqrt(2.0f) * volume;
    const size_t length =
        wraps ? sound.values.size() : std::min(sound.values.size(), frames - std::min(from, frames));
    for (size_t i = 0; i < length; ++i) {
        const size_t at = (from + i) % frames;
        if (into.channels == 1) {
            into.values[at] += sound.values[i] * volume;
        } else {
            into.values[at * 2] += sound.values[i] * left;
            into.values[at * 2 + 1] += sound.values[i] * right;
        }
    }
}

Samples MakeSound(const SoundPatch& patch, int variation) {
    RandomSource random(std::hash<std::string>()(patch.name) + static_cast<uint64_t>(variation) * 977);
    Samples samples;
    const bool loops = patch.loop > 0;
    samples.values.resize(std::max<size_t>(1, Samples::Count(patch.Length())));
    const float note = variation == 0 ? 1 : HalfTones(random.Range(-patch.spread, patch.spread));
    for (const SoundLayer& layer : patch.layers) AddLayer(samples, layer, note, patch.loop, random, loops);
    if (patch.echo > 0) AddEcho(samples, patch.echo, patch.echoLength, loops);
    LevelLoudness(samples);
    if (!loops) {  // no click where the sound is cut off
        const size_t fade = std::min(samples.values.size(), Samples::Count(0.005f));
        for (size_t i = 0; i < fade; ++i)
            samples.values[samples.values.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    }
    return samples;
}

AudioClipPtr MakeClip(const SoundPatch& patch, int variation) {
    return std::make_shared<AudioClip>(patch.name + (variation ? " " + std::to_string(variation) : ""),
                                       patch.Length(), [=] { return MakeSound(patch, variation); });
}

}  // namespace engine
