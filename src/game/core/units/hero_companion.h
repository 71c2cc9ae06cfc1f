#pragma once

namespace game {

// Fights at the hero's side: who is hit by it was hit by him.
class IHeroCompanion {
protected:
    ~IHeroCompanion() = default;
};

}  // namespace game
