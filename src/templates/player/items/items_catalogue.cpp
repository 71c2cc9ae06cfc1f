#include "templates/player/items/supplies.h"
#include "templates/player/items/survival_perks.h"
#include "templates/player/items/weapons.h"
#include "templates/player/perks/perk_kinds.h"

namespace game {

const ItemsCollection2& ItemsCatalogue() {
    static const ItemsCollection2& catalogue = *[] {
        auto* items = new ItemsCollection2;
        AddWeapons(*items);
        AddPerks(*items);
        AddSupplies(*items);
        AddSurvivalPerks(*items);
        return items;
    }();
    return catalogue;
}

}  // namespace game
