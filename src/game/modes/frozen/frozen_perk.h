#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class PlayerColorChanger;

// The cold on the hero. It sits below him.
class FrozenPerk final : public Component {
public:
    Ref<ParticleSystem> particlesFrozen;
    Vec2 particlesFrozenRange{0, 10};  // a second, when he is warm and when he is frozen

    void Init(float playerHitValue);         // damage of each hit
    void SetTemperature(float temperature);  // 0 to 1, which is warm
    void HitPlayer();

private:
    void UpdateParticles(float temperature);

    Ref<PlayerColorChanger> colorChanger_;
    float playerHitValue_ = 0;
};

}  // namespace game
