#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"
#include "game/enemies/body/coin_spray.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class IEnterEndNode;

// Belongs to an exit: a unit that has reached its place inside vanishes in an effect.
class TeleportOnEndNode final : public Component {
public:
    float disappearOnEndDelay = 0;  // seconds
    Ref<ParticleSystem> endEffect;
    MoneyDrop moneyDrop;  // what each unit leaves behind
    AudioPlace onExit = AudioPlace::None;

    void OnStarted() override;

private:
    void OnUnitEntered(IEnterEndNode& unit);
    void Vanish(IEnterEndNode& unit);
};

}  // namespace game
