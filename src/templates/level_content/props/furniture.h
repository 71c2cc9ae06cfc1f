#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class Mesh;
}

namespace game {

class PropModel;
class ThingCatalogue;

// What furniture sounds like when it breaks.
constexpr AudioPlace kOfWood = AudioPlace::Destr_Bookshelf, kOfSteel = AudioPlace::Destr_Wall,
                     kOfGlass = AudioPlace::Destr_Window, kOfIce = AudioPlace::IceBox_Break,
                     kOfSnow = AudioPlace::Snow_Ball;

// One kind of furniture in one place.
struct FurnitureLooks {
    std::vector<std::shared_ptr<Mesh>> meshes;  // each piece gets one of them
    AudioPlace sound = AudioPlace::None;        // if it breaks with another one than in the office
};
FurnitureLooks Looks(std::initializer_list<PropModel> models, AudioPlace sound = AudioPlace::None);

// By the names under which levels place them.
using FurnitureTable = std::map<std::string, FurnitureLooks>;
const FurnitureTable& OfficeFurniture();
const FurnitureTable& IceBaseFurniture();
const FurnitureTable& ShipFurniture();
const FurnitureTable& TrainFurniture();  // looks the same everywhere
// What a piece looks like in a location with this furniture. Without meshes: the location has no look
// of its own for it.
FurnitureLooks LooksOf(const std::string& name, const FurnitureTable& location);

// The names of all furniture.
std::vector<std::string> FurnitureNames();
// By which a location finds a kind of furniture.
std::string FurnitureId(const std::string& name);

void AddFurniture(ThingCatalogue& catalogue);

}  // namespace game
