#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/base/cyclic_collection.h"
#include "game/economy/heroes/hero_so.h"

namespace game {

// The order in which heroes come as prizes: first as listed, then again and again in orders that differ from
// device to device. The position in it is saved under the cycle's name.
class HeroCyclicCollection {
public:
    HeroCyclicCollection() = default;
    HeroCyclicCollection(std::string seedName, std::vector<const HeroSO*> heroes)
        : heroes_{heroes}, heroCollection_(std::move(heroes), std::move(seedName)) {}

    const std::vector<const HeroSO*>& Heroes() const { return heroes_.heroes; }

    const HeroSO* GetNext();
    // Doesn't read the saved position: until GetNext is called in this session, it returns the first hero.
    const HeroSO* PeekNext() const { return heroCollection_.GetPeek(); }
    bool HasLockedSkins() const { return heroes_.HasLockedSkins(); }
    int HeroShowedCount() const;

private:
    std::string SavedKey() const { return "G_HeroShowed" + heroCollection_.SeedName(); }

    HeroContainer heroes_;
    CyclicCollection<const HeroSO*> heroCollection_;
};

using HeroCycles = std::map<std::string, HeroCyclicCollection>;

}  // namespace game
