#include "engine/sound/sound_patch.h"

#include <algorithm>

namespace engine {

float Glide::At(float time) const {
    if (points_.size() == 1 || time <= points_.front().x) return points_.front().y;
    for (size_t i = 1; i < points_.size(); ++i) {
        const Vec2 from = points_[i - 1], to = points_[i];
        if (time < to.x) return from.y * std::pow(to.y / from.y, (time - from.x) / (to.x - from.x));
    }
    return points_.back().y;
}

void Glide::Scale(float times, float values) {
    for (Vec2& point : points_) point *= Vec2(times, values);
}

float SoundPatch::Length() const {
    if (loop > 0) return loop;
    float end = 0;
    for (const SoundLayer& layer : layers) end = std::max(end, layer.End());
    return end + (echo > 0 ? echoLength : 0);
}

SoundPatch SoundPatch::Changed(float tune, float stretch) const {
    SoundPatch changed = *this;
    changed.echoLength *= stretch;
    changed.loop *= stretch;
    for (SoundLayer& layer : changed.layers) {
        layer.pitch.Scale(stretch, tune);
        layer.cutoff.Scale(stretch, tune);
        for (float* seconds :
             {&layer.delay, &layer.attack, &layer.hold, &layer.decay, &layer.every, &layer.bendDecay})
            *seconds *= stretch;
        layer.density /= stretch;
    }
    return changed;
}

}  // namespace engine
