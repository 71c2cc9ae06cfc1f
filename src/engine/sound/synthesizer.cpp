#include "engine/sound/synthesizer.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {
constexpr float kRate = Samples::kRate;
constexpr int kBlock = 32;  // samples between two looks at what changes slowly

size_t SampleCount(float seconds) { return static_cast<size_t>(std::max(0.0f, seconds) * kRate); }
float HalfTones(float count) { return std::exp2(count / 12); }

// Takes the edge off a jump of a saw or square, which would ring at high pitches.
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

// A state-variable filter that stays calm while its cutoff moves.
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
                return (phase_ < layer_.width ? 1.0f : -1.0f) + Edge(phase_, step) -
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

// How loud the layer is at a moment: up evenly, then down the way struck things fall silent.
class Envelope {
public:
    Envelope(const SoundLayer& layer, float hold)
        : attack_(std::max(layer.attack, 0.0005f)),
          fall_(attack_ + hold),
          decay_(std::max(layer.decay, 0.002f)) {}
    // For what never ends: the end of the loop fades into its beginning, equally loud all along.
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
        return endless_ ? std::sqrt(1 - part) : std::exp(-5 * part) * (1 - part);
    }

private:
    float attack_, fall_, decay_;
    bool endless_ = false;
};

void AddOnce(std::vector<float>& mix, int channels, size_t start, const SoundLayer& layer, float note,
             const Envelope& envelope, float volume, RandomSource& random, bool wraps) {
    Filter filter(layer.filter, layer.resonance);
    std::vector<Oscillator> voices;
    for (int i = 0; i < layer.voices; ++i) voices.emplace_back(layer, random);

    const size_t frames = mix.size() / static_cast<size_t>(channels);
    const size_t length = SampleCount(envelope.End());
    const float side = Clamp01(layer.pan * 0.5f + 0.5f) * kPi / 2;
    const float left = std::cos(side) * std::sqrt(2.0f), right = std::sin(side) * std::sqrt(2.0f);
    volume *= layer.volume / std::sqrt(static_cast<float>(layer.voices));

    float loudness = 0, loudnessStep = 0, pitch = 0, bend = 0;
    for (size_t i = 0; i < length; ++i) {
        if (i % kBlock == 0) {
            const float time = static_cast<float>(i) / kRate, next = time + kBlock / kRate;
            const auto strength = [&](float at) {
                return envelope.At(at) *
                       (1 - layer.tremolo * (0.5f - 0.5f * Turn(at * layer.tremoloRate + 0.25f)));
            };
            loudness = strength(time) * volume;
            loudnessStep = (strength(next) * volume - loudness) / kBlock;
            pitch = layer.pitch.At(time) * note;
            if (layer.vibrato > 0) pitch *= HalfTones(layer.vibrato * Turn(time * layer.vibratoRate));
            bend = layer.bendDecay > 0 ? layer.bend * std::exp(-5 * time / layer.bendDecay) : layer.bend;
            if (layer.filter != FilterKind::None) filter.Tune(layer.cutoff.At(time));
        }
        float value = 0;
        for (int voice = 0; voice < layer.voices; ++voice) {
            const float apart = layer.voices > 1
                                    ? static_cast<float>(voice) / static_cast<float>(layer.voices - 1) - 0.5f
                                    : 0;
            value += voices[static_cast<size_t>(voice)].Next(
                layer.voices > 1 ? pitch * (1 + apart * layer.detune * 0.0595f) : pitch, bend);
        }
        if (layer.filter != FilterKind::None) value = filter.Pass(value);
        if (layer.drive > 0) value = std::tanh(value * (1 + layer.drive));
        value *= loudness;
        loudness += loudnessStep;

        size_t at = start + i;
        if (at >= frames) {
            if (!wraps) return;
            at %= frames;
        }
        if (channels == 1) {
            mix[at] += value;
        } else {
            mix[at * 2] += value * left;
            mix[at * 2 + 1] += value * right;
        }
    }
}

// One delay line of a room.
class Line {
public:
    explicit Line(size_t length) : memory_(length) {}
    float Comb(float in, float back) {
        const float out = memory_[at_];
        dull_ = out * 0.7f + dull_ * 0.3f;
        Store(in + dull_ * back);
        return out;
    }
    float Spread(float in) {
        const float out = memory_[at_];
        Store(in + out * 0.5f);
        return out - in;
    }

private:
    void Store(float value) {
        memory_[at_] = value;
        if (++at_ == memory_.size()) at_ = 0;
    }
    std::vector<float> memory_;
    size_t at_ = 0;
    float dull_ = 0;
};
}  // namespace

void AddLayer(std::vector<float>& mix, int channels, size_t start, const SoundLayer& layer, float note,
              float held, float volume, RandomSource& random, bool wraps) {
    const size_t frames = mix.size() / static_cast<size_t>(channels);
    const Envelope envelope =
        wraps && layer.sustain && SampleCount(held) >= frames
            ? Envelope::Endless(layer, held)
            : Envelope(layer, layer.sustain ? std::max(0.0f, held - layer.attack) : layer.hold);
    for (int repeat = 0; repeat < layer.repeats; ++repeat) {
        const size_t at = start + SampleCount(layer.delay + static_cast<float>(repeat) * layer.every);
        AddOnce(mix, channels, at, layer, note, envelope, volume, random, wraps);
        note *= layer.repeatPitch;
        volume *= layer.repeatVolume;
    }
}

void AddEcho(Samples& samples, float amount, float seconds, bool wraps) {
    constexpr size_t kCombs[] = {1557, 1617, 1491, 1422}, kSpreads[] = {225, 556};
    const size_t channels = static_cast<size_t>(samples.channels);
    const size_t frames = samples.values.size() / channels;
    const std::vector<float> dry = samples.values;
    for (size_t channel = 0; channel < channels; ++channel) {
        std::vector<Line> combs, spreads;
        for (const size_t length : kCombs) combs.emplace_back(length + channel * 23);
        for (const size_t length : kSpreads) spreads.emplace_back(length + channel * 23);
        const float back = std::pow(0.001f, 1500 / kRate / std::max(seconds, 0.05f));
        // What still sounds at the end of a loop belongs to its beginning, so a loop is heard once before.
        const size_t before = wraps ? std::min(frames, SampleCount(seconds)) : 0;
        for (size_t i = 0; i < before + frames; ++i) {
            const size_t at = (frames - before + i) % frames;
            float wet = 0;
            for (Line& comb : combs) wet += comb.Comb(dry[at * channels + channel], back);
            for (Line& spread : spreads) wet = spread.Spread(wet);
            if (i >= before) samples.values[at * channels + channel] += wet * amount * 0.3f;
        }
    }
}

float Loudness(const Samples& samples) {
    const size_t window = static_cast<size_t>(samples.channels) * SampleCount(0.1f);
    std::vector<float> bass(static_cast<size_t>(samples.channels));
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < samples.values.size(); ++i) {
        float& low = bass[i % bass.size()];
        low += (samples.values[i] - low) * 0.03f;  // below about 200 Hz
        const float heard = samples.values[i] - low * 0.8f;
        sum += static_cast<double>(heard) * heard;
        if ((i + 1) % window == 0 || i + 1 == samples.values.size()) {
            loudest = std::max(loudest, sum);
            sum = 0;
        }
    }
    return static_cast<float>(std::sqrt(loudest / static_cast<double>(window)));
}

void LevelLoudness(Samples& samples, float target) {
    const float loudness = Loudness(samples);
    if (loudness <= 0) return;
    const float gain = target / loudness;
    for (float& value : samples.values) {
        value *= gain;
        // Peaks bend towards 1 instead of being cut.
        const float size = std::abs(value);
        if (size > 0.7f) value = std::copysign(0.7f + 0.28f * std::tanh((size - 0.7f) / 0.28f), value);
    }
}

Samples MakeSound(const SoundPatch& patch, int variation) {
    RandomSource random(std::hash<std::string>()(patch.name) + static_cast<uint64_t>(variation) * 977);
    Samples samples;
    const bool loops = patch.loop > 0;
    samples.values.resize(std::max<size_t>(1, SampleCount(patch.Length())));
    const float note = variation == 0 ? 1 : HalfTones(random.Range(-patch.spread, patch.spread));
    for (const SoundLayer& layer : patch.layers)
        AddLayer(samples.values, 1, 0, layer, note, patch.loop, 1, random, loops);
    if (patch.echo > 0) AddEcho(samples, patch.echo, patch.echoLength, loops);
    LevelLoudness(samples);
    if (!loops) {  // no click where the sound is cut off
        const size_t fade = std::min(samples.values.size(), SampleCount(0.005f));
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
