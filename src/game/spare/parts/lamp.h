#pragma once
#include <vector>

#include "game/base/singletons.h"

namespace game {

// A light that flashes in another colour each time and fades within two seconds.
class Lamp : public Tracked {
public:
    static constexpr Color neutral{120 / 255.0f, 120 / 255.0f, 120 / 255.0f, 108 / 255.0f};

    float colorHue = 0;        // from 0 to 1
    float activatedPower = 0;  // from 0 to 1

    void StartFlash();
    void EndFlash() { activatedPower = 0; }
    void UpdateLights(float deltaTime);
    bool isShining() const { return activatedPower > 0.001f; }
    Color GetColor() const;
};

// Fades the lamps that no other component updates.
class SingletonLampUpdater final : public SingletonMono<SingletonLampUpdater> {
public:
    static void AddLamp(Lamp& lamp) {
        if (instance) instance->_AddLamp(lamp);
    }
    void _AddLamp(Lamp& lamp);  // a lamp that is there already isn't added again

    void OnFrame() override;

private:
    std::vector<Ref<Lamp>> lamps_;
};

}  // namespace game
