#include "game/character/disable_silhouette.h"

#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"

namespace game {

void DisableSilhouetteOnStart::OnStarted() {
    Disable();
    if (SkinHost* skin = Object().GetComponentInChildren<SkinHost>())
        skin->EventSkinChanged.Add<&DisableSilhouetteOnStart::Disable>(this);
}

void DisableSilhouetteOnStart::Disable() {
    const Shader* simple = ShaderUtils::GetSimpleSurfaceShader();
    if (!simple || !Enabled()) return;
    for (Renderer* renderer : Object().GetComponentsInChildren<Renderer>())
        for (int i = 0; i < std::ssize(renderer->SharedMaterials()); ++i)
            if (&renderer->SharedMaterial(i)->GetShader() == ShaderUtils::GetSilhouetteSurfaceShader())
                renderer->OwnMaterial(i)->SetShader(*simple);
}

}  // namespace game
