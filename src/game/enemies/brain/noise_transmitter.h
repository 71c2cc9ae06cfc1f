#pragma once
#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

class IHittable;

// Whatever is loud tells it here; every enemy who hears decides for himself whether it reached him.
class NoiseTransmitter final : public SingletonMono<NoiseTransmitter> {
public:
    Event<Vec3, IHittable*> eventNoise;  // where, and who made it; may be none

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
