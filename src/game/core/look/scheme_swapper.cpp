#include "game/core/look/scheme_swapper.h"

#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/render_settings.h"
#include "engine/scene/world.h"
#include "game/core/look/color_scheme.h"

namespace game {

void SchemeSwapper::SetScheme(const ColorScheme& scheme, const ColorScheme* additional) {
    scheme.Apply();
    if (additional) additional->Apply();
    RenderSettings::Current().ambientIntensity = 0;
    if (instance) instance->SetLight();
}

void SchemeSwapper::SetLight() {
    if (!light) {
        for (DirectionalLight* found : World::Current().FindAll<DirectionalLight>()) {
            if (found->Object().Scene() == Object().Scene()) continue;
            light = found;
            break;
        }
    }
    if (light) {
        light->Object().SetRotation(FromEuler({angX, angY, angZ}));
        light->intensity = intensity;
    }
    if (Camera* camera = Camera::Main()) camera->clearColor = camColor;
}

}  // namespace game
