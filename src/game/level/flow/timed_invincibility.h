#pragma once
#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace game {

class Character;

// Keeps all damage from the hero for a while. Several may run at once.
class CharacterTimedInvincibility final : public Component {
public:
    static void AddTo(Character& character, float duration);  // seconds

    void OnStarted() override;
    void OnFrame() override;

private:
    void Cancel(HitType, Component*, float& damage) { damage = 0; }
    float timeRemaining_ = 0;
};

}  // namespace game
