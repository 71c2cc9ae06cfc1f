#include "templates/player/items/supplies.h"

namespace game {

const ItemsCollection2& ItemsCatalogue() {
    static const ItemsCollection2& catalogue = *[] {
        auto* items = new ItemsCollection2;
        AddSupplies(*items);
        return items;
    }();
    return catalogue;
}

}  // namespace game
