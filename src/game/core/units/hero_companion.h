#pragma once

namespace game {

// A companion that fights at the hero's side. Its hits count as the hero's.
class IHeroCompanion {
protected:
    ~IHeroCompanion() = default;
};

}  // namespace game
