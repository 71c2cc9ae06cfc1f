#pragma once
#include "engine/scene/component.h"
#include "game/core/units/hit.h"

namespace game {

// In a crowd of zombies the hero takes one blow at a time.
class CharacterDamageThrottler final : public Component {
public:
    static constexpr float Duration = 1;  // seconds after a blow in which the others do nothing

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnPreDamage(HitType hitType, Component* source, float& damage);

    float timer_ = -1;  // seconds
};

}  // namespace game
