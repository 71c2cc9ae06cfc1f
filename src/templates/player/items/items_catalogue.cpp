#include "templates/player/items/supplies.h"
#include "templates/player/items/weapons.h"

namespace game {

const ItemsCollection2& ItemsCatalogue() {
    static const ItemsCollection2& catalogue = *[] {
        auto* items = new ItemsCollection2;
        AddWeapons(*items);
        AddSupplies(*items);
        return items;
    }();
    return catalogue;
}

}  // namespace game
