#pragma once
#include <cstdint>

namespace engine {

// How a change spreads over its time. In starts slowly, Out ends slowly.
enum class Ease : uint8_t {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,  // draws back before, swings past after
    InElastic,
    OutElastic,
    InOutElastic,  // like a spring
    InBounce,
    OutBounce,
    InOutBounce,  // like a ball
};

struct EaseTuning {
    float overshoot = 1.70158f;  // of back: 1.7 goes about a tenth too far
    float amplitude = 1;         // of elastic; below 1 counts as 1
    float period = 0.3f;         // of elastic: the length of a swing as a part of the whole time
};

// The part of the way that is done after a part of the time, both 0 to 1; some eases leave that range
// between.
float Eased(Ease ease, float part, const EaseTuning& tuning = {});

}  // namespace engine
