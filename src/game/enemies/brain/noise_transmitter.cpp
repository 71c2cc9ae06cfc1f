#include "game/enemies/brain/noise_transmitter.h"

#include "game/base/debug_draw.h"

namespace game {

void NoiseTransmitter::RaiseNoise(Vec3 position, IHittable* source) {
    DDraw::DrawArrow(position, position + kUp * 2.0f);
    if (instance) instance->eventNoise(position, source);
}

}  // namespace game
