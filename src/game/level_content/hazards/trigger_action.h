#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Does what a level wants when anything comes into its trigger, and when it leaves.
class TriggerAction final : public Component {
public:
    std::vector<std::function<void()>> enterActions, exitActions;

    void OnTriggerEnter(Collider&) override { Invoke(enterActions); }
    void OnTriggerExit(Collider&) override { Invoke(exitActions); }

private:
    static void Invoke(const std::vector<std::function<void()>>& actions) {
        for (const auto& action : actions) action();
    }
};

}  // namespace game
