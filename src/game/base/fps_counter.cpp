#include "game/base/fps_counter.h"

#include "engine/canvas/text.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"

namespace game {

void FpsCounterAlt::OnEnabled() {
    // Counts the frames that the renderer draws, as the game's ticks come at an even rate however slow
    // drawing is.
    constexpr float kLast = 1e6f;
    layer_ = World::Current().System<RenderSystem>().AddLayer(kLast, [this] {
        drawn_.push_back(Clock::now());
        if (std::ssize(drawn_) > framesBufferLong + 1) drawn_.pop_front();
        ++sinceUpdate_;
    });
}

void FpsCounterAlt::OnDisabled() {
    World::Current().System<RenderSystem>().RemoveLayer(layer_);
    drawn_.clear();
}

float FpsCounterAlt::PerSecond(int pictures) const {
    const auto count = std::min<std::ptrdiff_t>(pictures, std::ssize(drawn_) - 1);
    if (count < 1) return 0;
    const std::chrono::duration<float> taken = drawn_.back() - *(drawn_.end() - 1 - count);
    return taken.count() > 0 ? static_cast<float>(count) / taken.count() : 0;
}

void FpsCounterAlt::OnWidgetFrame() {
    if (!text || sinceUpdate_ < updateEvery) return;
    sinceUpdate_ = 0;
    text->text = std::to_string(std::lround(PerSecond(framesBufferShort))) + "(" +
                 std::to_string(std::lround(PerSecond(framesBufferLong))) + ")";
}

}  // namespace game
