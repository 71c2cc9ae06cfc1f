#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

class Reward;

// Unlocks the heroes of granted rewards.
class HeroRewardGiver final : public Component {
public:
    void OnCreated() override;

private:
    void OnRewardReceived(const Reward& reward);
};

}  // namespace game
