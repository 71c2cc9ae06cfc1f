#pragma once

namespace engine {
struct Template;
}

namespace game {

class ITarget;

// Shows sparks on a unit that got a shock, for a short while. Does nothing when `effect` is null.
void ShowElectrocution(ITarget& target, const engine::Template* effect);

}  // namespace game
