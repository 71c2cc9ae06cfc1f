#pragma once
#include <string>

#include "game/core/features/feature.h"

namespace game {

// What levels and modes add to the reports that they send to analytics, each a JSON text of one line. Without
// a feature that collects them, the texts are empty.
class Reports : public Feature<Reports> {
public:
    virtual std::string TowerContext() const { return ""; }   // where the player stands in the tower event
    virtual std::string LevelSnapshot() const { return ""; }  // what the hero has as the level ends
};

}  // namespace game
