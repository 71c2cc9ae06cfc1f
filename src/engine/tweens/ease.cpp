#include "engine/tweens/ease.h"

#include <algorithm>
#include <cmath>

#include "engine/math/math.h"

namespace engine {
namespace {
using Family = float (*)(float part, const EaseTuning& tuning);

// The In ease of each family. Eased() derives Out and InOut from it.
template <int Power>
float In(float part, const EaseTuning&) {
    float result = part;
    for (int i = 1; i < Power; ++i) result *= part;
    return result;
}
float InSine(float part, const EaseTuning&) { return 1 - std::cos(part * kPi / 2); }
float InExpo(float part, const EaseTuning&) { return std::exp2(10 * (part - 1)); }
float InCirc(float part, const EaseTuning&) { return 1 - std::sqrt(std::max(0.0f, 1 - part * part)); }
float InBack(float part, const EaseTuning& tuning) {
    return part * part * ((tuning.overshoot + 1) * part - tuning.overshoot);
}
float InElastic(float part, const EaseTuning& tuning) {
    const float amplitude = std::max(1.0f, tuning.amplitude);
    const float period = std::max(0.01f, tuning.period);
    const float shift = period / (2 * kPi) * std::asin(1 / amplitude);
    const float before = part - 1;
    return -amplitude * std::exp2(10 * before) * std::sin((before - shift) * 2 * kPi / period);
}
float InBounce(float part, const EaseTuning&) {
    // Backwards in time: a ball falls, then rises three times, for a half, a quarter and an eighth as long.
    const float time = (1 - part) * 2.75f;
    const auto hop = [time](float middle, float height) {
        return 1 - height - (time - middle) * (time - middle);
    };
    const float fallen = time < 1      ? time * time
                         : time < 2    ? 1 - hop(1.5f, 0.75f)
                         : time < 2.5f ? 1 - hop(2.25f, 0.9375f)
                                       : 1 - hop(2.625f, 0.984375f);
    return 1 - fallen;
}

constexpr Family kFamilies[] = {InSine, In<2>,  In<3>,  In<4>,     In<5>,
                                InExpo, InCirc, InBack, InElastic, InBounce};
}  // namespace

float Eased(Ease ease, float part, const EaseTuning& tuning) {
    if (ease == Ease::Linear || part <= 0 || part >= 1) return part;
    const int number = static_cast<int>(ease) - 1;
    const Family in = kFamilies[number / 3];
    switch (number % 3) {
        case 0:
            return in(part, tuning);
        case 1:
            return 1 - in(1 - part, tuning);
        default:
            return part < 0.5f ? in(part * 2, tuning) / 2 : 1 - in(2 - part * 2, tuning) / 2;
    }
}

}  // namespace engine
