#pragma once
#include <string>

#include "engine/core/interface_ref.h"
#include "game/base/game.h"

namespace game {

// What levels and modes attach to the reports that they send themselves, each a JSON text of one line. Empty
// where nobody watches.
class Reports {
public:
    virtual std::string TowerContext() const { return ""; }   // where the player stands in the tower event
    virtual std::string LevelSnapshot() const { return ""; }  // what the hero has as the level ends

    static Reports& Get() {
        static Reports none;
        return current ? *current : none;
    }
    static inline InterfaceRef<Reports> current;

protected:
    Reports() = default;
    virtual ~Reports() = default;
};

}  // namespace game
