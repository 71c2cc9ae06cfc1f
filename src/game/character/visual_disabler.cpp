#include "game/character/visual_disabler.h"

#include "engine/render/body_renderer.h"
#include "game/character/skin_host.h"

namespace game {

void CharacterVisualDisabler::ShowRenderers() { GetComponent<PlayerSkinHost>()->ToggleRenderers(true); }
void CharacterVisualDisabler::HideRenderers() { GetComponent<PlayerSkinHost>()->ToggleRenderers(false); }

void CharacterVisualDisabler::ShowWeapon(bool visible) {
    if (const auto& weapon = GetComponent<PlayerSkinHost>()->weapon) weapon->Show(visible);
}

void CharacterVisualDisabler::DisableShadows() {
    const PlayerSkinHost& host = *GetComponent<PlayerSkinHost>();
    if (host.weapon) host.weapon->DisableShadows();
    host.BodyRenderer().castsShadows = false;
    for (const Ref<Renderer>& renderer : host.additionalRenderers)
        if (renderer) renderer->castsShadows = false;
}

}  // namespace game
