#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace game {

// A coat of ice over the hero. It stays until his look changes.
class Freezingg final : public Component {
public:
    std::shared_ptr<Material> bluesilhuette;
    Ref<ParticleSystem> effect;

    void Activate();
};

// Lets the hero's whole body light up once.
class GlowScr final : public Component {
public:
    // Of the shader "glow"; on the hero's body from Activate() until this component is destroyed.
    std::shared_ptr<Material> suluet;
    Color tarColor = kWhite, endColor = kClear;
    Ref<ParticleSystem> effect;

    void Activate();
    void OnDestroyed() override;

private:
    Ref<Renderer> body_;
};

}  // namespace game
