#include "game/projectiles/ballistic_path.h"

namespace game {

BallisticPath::BallisticPath(Vec3 start, Vec3 end, float heightMod)
    : start_(start), end_(end), heightMod_(heightMod), distance_(glm::distance(start, end)) {}

Vec3 BallisticPath::SamplePath(float t) const {
    const float height = std::sin(Clamp01(t) * kPi) * heightMod_ * distance_;
    return Lerp(start_, end_, t) + kUp * height;
}

Vec3 BallisticPath::Tick(float& t, float delta, float speed) const {
    t = distance_ > kShortestDirection ? t + speed / distance_ * delta : 1;
    return SamplePath(t);
}

}  // namespace game
