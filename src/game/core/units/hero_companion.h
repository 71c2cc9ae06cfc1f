#pragma once

namespace game {

// A companion that fights at the hero's side. Enemies who answer the hero's hits answer its hits, too.
class IHeroCompanion {
protected:
    ~IHeroCompanion() = default;
};

}  // namespace game
