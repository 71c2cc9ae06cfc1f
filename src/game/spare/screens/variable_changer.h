#pragma once
#include "engine/scene/component.h"
#include "game/base/shared_values.h"

namespace game {

// Steps a shared number up and down; for the clicks of a plus and a minus button.
class VariableChanger final : public Component {
public:
    IntegerReference variable;
    int min = 0, max = 0;
    // When `cycled`, Increase goes from `max` - 1 to `min`, and Decrease from `min` to `max`.
    bool cycled = false;

    void Increase() {
        const int next = variable.Value() + 1;
        variable.SetValue(next < max ? next : cycled ? min : max);
    }
    void Decrease() {
        const int next = variable.Value() - 1;
        variable.SetValue(next >= min ? next : cycled ? max : min);
    }
};

}  // namespace game
