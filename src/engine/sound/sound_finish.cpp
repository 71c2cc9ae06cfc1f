#include "engine/sound/sound_finish.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {
constexpr float kSampleRate = Samples::kRate;
// One of the delay lines that together sound like a room.
class DelayLine {
public:
    explicit DelayLine(size_t length) : memory_(length) {}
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

void AddEcho(Samples& samples, float amount, float seconds, bool wraps) {
    constexpr size_t kCombs[] = {1557, 1617, 1491, 1422}, kSpreads[] = {225, 556};
    const size_t channels = static_cast<size_t>(samples.channels);
    const size_t frames = samples.values.size() / channels;
    const std::vector<float> dry = samples.values;
    for (size_t channel = 0; channel < channels; ++channel) {
        std::vector<DelayLine> combs, spreads;
        for (const size_t length : kCombs) combs.emplace_back(length + channel * 23);
        for (const size_t length : kSpreads) spreads.emplace_back(length + channel * 23);
        const float back = std::pow(0.001f, 1500 / kSampleRate / std::max(seconds, 0.05f));
        // The echo of a loop's end is heard in its beginning, so the end is fed into the delay lines first.
        const size_t before = wraps ? std::min(frames, Samples::Count(seconds)) : 0;
        float bass = 0;  // kept out of the echo, where it would only boom
        for (size_t i = 0; i < before + frames; ++i) {
            const size_t at = (frames - before + i) % frames;
            const float in = dry[at * channels + channel];
            bass += (in - bass) * 0.05f;
            float wet = 0;
            for (DelayLine& comb : combs) wet += comb.Comb(in - bass, back);
            for (DelayLine& spread : spreads) wet = spread.Spread(wet);
            if (i >= before) samples.values[at * channels + channel] += wet * amount * 0.3f;
        }
    }
}

float Loudness(const Samples& samples) {
    const size_t window = static_cast<size_t>(samples.channels) * Samples::Count(0.1f);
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

void LevelLoudness(Samples& samples) {
    constexpr float kTarget = 0.2f;
    const float loudness = Loudness(samples);
    if (loudness <= 0) return;
    float peak = 0;
    for (const float value : samples.values) peak = std::max(peak, std::abs(value));
    // The limit by the peak keeps a short click from being raised until it is distorted.
    const float gain = std::min(kTarget / loudness, 1.3f / peak);
    for (float& value : samples.values) {
        value *= gain;
        // Peaks bend towards 1 instead of being cut.
        const float size = std::abs(value);
        if (size > 0.7f) value = std::copysign(0.7f + 0.28f * std::tanh((size - 0.7f) / 0.28f), value);
    }
}

}  // namespace engine
