#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class MeshRenderer;
class ParticleSystem;
}  // namespace engine

namespace game {

// A lamp that flashes while the level's alarm is on. Each lamp follows the alarm after a short random time.
class AlertLight final : public Component {
public:
    Ref<MeshRenderer> lampRenderer;
    std::shared_ptr<Material> onMaterial, offMaterial;
    Ref<ParticleSystem> alertEffect;

    void Activate() { Want(true); }
    void Deactivate() { Want(false); }

    void OnStarted() override;
    void OnFrame() override;

private:
    void Want(bool active);
    void ActivateLocal(bool active);

    bool curActive_ = false;
    bool targetActive_ = false;
    float activeTimer_ = 0;  // seconds until the lamp follows the alarm
};

}  // namespace game
