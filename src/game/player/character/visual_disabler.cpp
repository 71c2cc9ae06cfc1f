#include "game/player/character/visual_disabler.h"

#include "engine/render/body_renderer.h"
#include "game/player/character/skin_host.h"

namespace game {

void CharacterVisualDisabler::ShowRenderers() { GetComponent<SkinHost>()->ToggleRenderers(true); }
void CharacterVisualDisabler::HideRenderers() { GetComponent<SkinHost>()->ToggleRenderers(false); }

void CharacterVisualDisabler::DisableShadows() {
    const SkinHost& host = *GetComponent<SkinHost>();
    host.BodyRenderer().castsShadows = false;
    for (const Ref<Renderer>& renderer : host.additionalRenderers)
        if (renderer) renderer->castsShadows = false;
}

}  // namespace game
