#include "game/level_content/hostages/hostage_silhouette.h"

#include "engine/render/body_renderer.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"
#include "game/enemies/body/damageable.h"
#include "game/level_content/hostages/hostage.h"

namespace game {

void HostageSilhouetteController::OnStarted() {
    GetComponent<HostageAI>()->EventTake.Add<&HostageSilhouetteController::OnTake>(this);
    GetComponent<Damageable>()->EventDeath.Add<&HostageSilhouetteController::OnDeath>(this);
}

void HostageSilhouetteController::OnFrame() {
    if (std::exchange(initted_, true)) return;
    if (GetComponent<HostageAI>()->State() == HostageAI::HostageState::Arrived) SilhouetteEnable();
}

void HostageSilhouetteController::SetSilhouetteState(bool on) {
    const Shader* shader =
        on ? ShaderUtils::GetSilhouetteSurfaceShader() : ShaderUtils::GetSimpleSurfaceShader();
    if (shader) GetComponent<CharacterSkinHost>()->BodyRenderer().OwnMaterial()->SetShader(*shader);
}

}  // namespace game
