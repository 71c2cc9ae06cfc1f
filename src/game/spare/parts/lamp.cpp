#include "game/spare/parts/lamp.h"

#include <algorithm>
#include <cmath>

#include "engine/core/random.h"

namespace game {
namespace {
constexpr float kFade = 0.5f;  // fraction of the full power lost in a second

Color OfHue(float hue) {
    const auto part = [hue](float shift) {
        return Clamp01(std::abs(std::fmod(hue * 6 + shift, 6.0f) - 3) - 1);
    };
    return {part(0), part(4), part(2), 1};
}
}  // namespace

void Lamp::StartFlash() {
    activatedPower = 1;
    colorHue += Random::Value() * 0.7f + 0.2f;
    if (colorHue > 1) colorHue -= 1;
}

void Lamp::UpdateLights(float deltaTime) {
    activatedPower = std::max(0.0f, activatedPower - kFade * deltaTime);
}

Color Lamp::GetColor() const {
    return isShining() ? Lerp(neutral, OfHue(colorHue), Clamp01(activatedPower)) : neutral;
}

void SingletonLampUpdater::_AddLamp(Lamp& lamp) {
    if (std::ranges::find(lamps_, Ref(&lamp)) == lamps_.end()) lamps_.emplace_back(&lamp);
}

void SingletonLampUpdater::OnFrame() {
    std::erase(lamps_, nullptr);
    for (const Ref<Lamp>& lamp : lamps_) lamp->UpdateLights(Time::Delta());
}

}  // namespace game
