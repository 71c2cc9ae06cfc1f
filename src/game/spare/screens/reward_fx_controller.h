#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Sets of effects of which a scene shows one at a time.
class UIRewardFXController final : public Component {
public:
    struct FX {
        std::vector<Ref<ParticleSystem>> particles;
        std::vector<Ref<SceneObject>> objects;
    };
    std::vector<FX> fx;
    int currentFX = 0;  // the set that the functions below use

    void SetCurrentFX(int index) { currentFX = index; }
    int FXLength() const { return static_cast<int>(fx.size()); }
    void AppearFX();
    void HideFX();
    void StopAll();  // stops all sets; the last one is current afterwards
    void ActivateParticles(bool play);
    void ActivateParticlesByID(int index, bool play);
    void ActivateObjects(bool active);
    SceneObject* GetObjectByID(int index) const;  // null when there is none

private:
    const FX& Current() const { return fx.at(static_cast<size_t>(currentFX)); }
};

}  // namespace game
