#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class IHittable;

// Code that makes a noise calls RaiseNoise; every enemy who listens decides for himself whether it reached
// him.
class NoiseTransmitter final : public SingletonMono<NoiseTransmitter> {
public:
    Event<Vec3, IHittable*> eventNoise;  // where the noise was, and who was hit there, or null

    template <auto Method, typename Owner>
    static void AddListener(Owner* owner) {
        if (instance) instance->eventNoise.template Add<Method>(owner);
    }
    template <auto Method, typename Owner>
    static void RemoveListener(Owner* owner) {
        if (instance) instance->eventNoise.template Remove<Method>(owner);
    }
    static void RaiseNoise(Vec3 position, IHittable* source = nullptr);
};

}  // namespace game
