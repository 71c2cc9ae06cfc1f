#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/base/game.h"

namespace engine {
class Mesh;
}

namespace game {

class PropModel;

// The looks of one kind of furniture in one place; where there are several, each piece gets one of them.
using FurnitureLooks = std::vector<std::shared_ptr<Mesh>>;
FurnitureLooks Looks(std::initializer_list<PropModel> models);

// By the names under which levels place them. An empty list: the place has no look of its own for it.
FurnitureLooks OfficeFurniture(const std::string& name);
FurnitureLooks IceBaseFurniture(const std::string& name);
// What belongs to a train looks the same everywhere.
FurnitureLooks TrainFurniture(const std::string& name);

// The names of all furniture.
std::vector<std::string> FurnitureNames();
// By which a location finds a kind of furniture.
std::string FurnitureId(const std::string& name);

}  // namespace game
