#pragma once
#include "engine/scene/component.h"
#include "game/core/units/hit.h"

namespace game {

// Lets the hero take only one hit a second, however many zombies surround him.
class CharacterDamageThrottler final : public Component {
public:
    static constexpr float Duration = 1;  // seconds after a hit in which further hits do no damage

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnPreDamage(HitType hitType, Component* source, float& damage);

    float timer_ = -1;  // seconds
};

}  // namespace game
