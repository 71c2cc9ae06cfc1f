#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class PlayerColorChanger;

// Shows the cold on the hero, and hurts him. Its object is a child of the hero's.
class FrozenPerk final : public Component {
public:
    Ref<ParticleSystem> particlesFrozen;
    Vec2 particlesFrozenRange{0, 10};  // particles a second, when the hero is warm and when he is frozen

    void Init(float playerHitValue);         // damage of each hit
    void SetTemperature(float temperature);  // 0 to 1, which is warm
    void HitPlayer();

private:
    void UpdateParticles(float temperature);

    Ref<PlayerColorChanger> colorChanger_;
    float playerHitValue_ = 0;
};

}  // namespace game
