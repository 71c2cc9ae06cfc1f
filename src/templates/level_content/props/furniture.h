#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/base/game.h"

namespace engine {
class Mesh;
}

namespace game {

class PropModel;
class ThingCatalogue;

// The looks of one kind of furniture in one place; where there are several, each piece gets one of them.
using FurnitureLooks = std::vector<std::shared_ptr<Mesh>>;
FurnitureLooks Looks(std::initializer_list<PropModel> models);

// By the names under which levels place them.
using FurnitureTable = std::map<std::string, FurnitureLooks>;
const FurnitureTable& OfficeFurniture();
const FurnitureTable& IceBaseFurniture();
const FurnitureTable& ShipFurniture();
const FurnitureTable& TrainFurniture();  // looks the same everywhere
// What a piece looks like in a location with this furniture. An empty list: the location has no look of its
// own for it.
FurnitureLooks LooksOf(const std::string& name, const FurnitureTable& location);

// The names of all furniture.
std::vector<std::string> FurnitureNames();
// By which a location finds a kind of furniture.
std::string FurnitureId(const std::string& name);

void AddFurniture(ThingCatalogue& catalogue);

}  // namespace game
