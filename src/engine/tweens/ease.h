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
    InOutBack,  // Back: pulls back at the start, goes too far at the end
    InElastic,
    OutElastic,
    InOutElastic,  // Elastic: swings like a spring
    InBounce,
    OutBounce,
    InOutBounce,  // Bounce: like a ball that is dropped
};

struct EaseTuning {
    float overshoot = 1.70158f;  // of back: 1.7 goes about a tenth too far
    float amplitude = 1;         // of elastic; below 1 counts as 1
    float period = 0.3f;         // of elastic: the length of a swing as a fraction of the whole time
};

// The fraction of the change that is done after a fraction of the time, both 0 to 1. Back and elastic eases
// leave that range in between.
float Eased(Ease ease, float part, const EaseTuning& tuning = {});

}  // namespace engine
