#pragma once
#include <memory>
#include <string>

#include "game/modes/survival/perk.h"

namespace game::survival {

struct PerkFactory {
    // Creates the perk and calls Init().
    static std::unique_ptr<IPerk> Create(const std::string& id, int level);

private:
    static std::unique_ptr<IPerk> CreateInstance(const std::string& id, int level);
};

}  // namespace game::survival
