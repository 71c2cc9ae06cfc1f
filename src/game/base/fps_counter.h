#pragma once
#include <chrono>
#include <deque>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Text;
}

namespace game {

// Shows how many frames a second are drawn: on average over the last few and, in brackets, over many.
class FpsCounterAlt final : public Component {
public:
    int framesBufferLong = 150;  // drawn frames
    int framesBufferShort = 5;   // drawn frames
    int updateEvery = 3;         // drawn frames
    Ref<Text> text;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnWidgetFrame() override;

private:
    using Clock = std::chrono::steady_clock;
    float PerSecond(int pictures) const;

    std::deque<Clock::time_point> drawn_;  // when each of the last frames was drawn
    int sinceUpdate_ = 0;
    int layer_ = 0;
};

}  // namespace game
