#pragma once
#include "engine/core/interface_ref.h"
#include "game/base/game.h"

namespace game {

// Base of an interface through which lower rooms (src/README.md) ask a feature of a higher room. While no
// feature implements it, the interface's own default answers hold.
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
