#pragma once

namespace engine {
struct Template;
}

namespace game {

class ITarget;

// Sparks on somebody who got a shock; they go by themselves. Nothing without an effect.
void ShowElectrocution(ITarget& target, const engine::Template* effect);

}  // namespace game
