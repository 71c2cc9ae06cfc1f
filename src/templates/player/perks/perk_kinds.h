#pragma once

namespace game {

class ItemsCollection2;

void AddPerks(ItemsCollection2& items);

}  // namespace game
