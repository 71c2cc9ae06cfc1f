#pragma once
#include "engine/core/interface_ref.h"
#include "game/base/game.h"

namespace game {

// Base of what lower rooms ask of a feature that stands above them. While there is none, the interface's own
// answers hold.
template <typename Interface>
class Feature {
public:
    static Interface& Get() {
        static Interface none;
        return current ? *current : none;
    }
    static inline InterfaceRef<Interface> current;

protected:
    Feature() = default;
    virtual ~Feature() = default;
};

}  // namespace game
