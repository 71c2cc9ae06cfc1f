#include "engine/render/effects/gradient.h"

#include <algorithm>

namespace engine {

Gradient::Gradient(std::vector<Key> keys) : keys_(std::move(keys)) {
    if (keys_.empty()) keys_.push_back({0, kWhite});
    std::ranges::stable_sort(keys_, {}, &Key::at);
}

Color Gradient::Evaluate(float at) const {
    const auto next = std::ranges::upper_bound(keys_, at, {}, &Key::at);
    if (next == keys_.begin()) return keys_.front().color;
    if (next == keys_.end()) return keys_.back().color;
    const Key& last = *(next - 1);
    return Lerp(last.color, next->color, InverseLerp(last.at, next->at, at));
}

Gradient Gradient::Faded(float factor) const {
    Gradient faded = *this;
    for (Key& key : faded.keys_) key.color.a *= factor;
    return faded;
}

}  // namespace engine
