#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class ParticleSystem;
}  // namespace engine

namespace game {

// A coat of ice over the hero. It stays until his look changes.
class Freezingg final : public Component {
public:
    std::shared_ptr<Material> bluesilhuette;
    Ref<ParticleSystem> effect;

    void Activate();
};

// Lets a material light up, and fade to what it is then.
class GlowScr final : public Component {
public:
    std::shared_ptr<Material> suluet;
    Color tarColor = kWhite, endColor = kClear;
    Ref<ParticleSystem> effect;

    void Activate();
};

}  // namespace game
