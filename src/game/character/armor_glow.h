#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class ParticleSystem;
}  // namespace engine

namespace game {

// A band of light that runs once over the hero when he puts armour on. Its object is a child of the hero's.
class ArmorGlowScript final : public Component {
public:
    std::shared_ptr<Material> armsilhuette;  // of the shader "glow"
    Ref<ParticleSystem> effect;

    void Activate();
    void OnFrame() override;

private:
    bool appeared_ = false;
    float shift_ = 0;  // where the band is: 0 at the hero's feet, 1 over his head
};

}  // namespace game
