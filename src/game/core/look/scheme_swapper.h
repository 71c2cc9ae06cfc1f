#pragma once
#include "game/base/shared_values.h"
#include "game/base/singletons.h"

namespace engine {
class DirectionalLight;
}

namespace game {

class ColorScheme;

// Gives the level the look of its location.
class SchemeSwapper : public SingletonMono<SchemeSwapper> {
public:
    // The additional scheme wins where both change the same thing.
    static void SetScheme(const ColorScheme& scheme, const ColorScheme* additional = nullptr);

    Ref<DirectionalLight> light;                      // the level's when none is set
    FloatReference angX = SharedValues::lightAngleX;  // degrees
    FloatReference angY = SharedValues::lightAngleY;
    FloatReference angZ = SharedValues::lightAngleZ;
    FloatReference intensity = SharedValues::lightIntensity;
    ColorReference camColor = SharedValues::cameraColor;

private:
    void SetLight();
};

}  // namespace game
