#include "game/events/icebase/snowfall.h"

#include <cmath>

#include "engine/canvas/rect_transform.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kSwaysPerSecond = 0.2f;
}

void UISnowfall::OnCreated() {
    // A random source of its own: the snow must not change the random numbers that decide what a chest holds.
    RandomSource random(7);
    const Vec2 screen = Object().Rectangle()->Size();
    for (size_t i = 0; i < flakes.size(); ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(flakes.size());
        falls_.push_back({.place = {random.Range(0.0f, screen.x), random.Range(0.0f, screen.y)},
                          .speed = glm::mix(speed.x, speed.y, part),
                          .phase = random.Range(0.0f, 360.0f)});
    }
}

void UISnowfall::OnFrame() {
    time_ += Time::Delta();
    const float height = Object().Rectangle()->Size().y;
    for (size_t i = 0; i < flakes.size(); ++i) {
        const Fall& fall = falls_[i];
        const float drop = std::fmod(fall.place.y + fall.speed * time_, height);
        const float turn = glm::radians(fall.phase + time_ * kSwaysPerSecond * 360);
        flakes[i]->SetAnchoredPosition({fall.place.x + std::sin(turn) * sway, -drop});
    }
}

}  // namespace game
