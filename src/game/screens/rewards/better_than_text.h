#pragma once
#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// "You did better than 87% of the players", counted up.
class UIBetterThanText final : public Component {
public:
    Ref<Text> motivationTextUpper, motivationTextLower, motivationTextPercentage;

    // `percentage`, from 0 to 1, is the place between `low` and `high`.
    void Init(float low, float high, float percentage);
    void Reset();
    Routine AppearRoutine();
    Routine DisappearRoutine();
    Routine GrowPercentageText();

private:
    float achievedPercentage_ = 0;  // a whole number
};

}  // namespace game
