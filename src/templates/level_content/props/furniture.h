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

// The sounds of breaking furniture, by material.
constexpr AudioPlace kOfWood = AudioPlace::Destr_Bookshelf, kOfSteel = AudioPlace::Destr_Wall,
                     kOfGlass = AudioPlace::Destr_Window, kOfIce = AudioPlace::IceBox_Break,
                     kOfSnow = AudioPlace::Snow_Ball;

// The look of a kind of furniture in one location.
struct FurnitureLooks {
    std::vector<std::shared_ptr<Mesh>> meshes;  // each piece gets one of them
    AudioPlace sound = AudioPlace::None;  // the sound of breaking, if it differs from that in the office
};
FurnitureLooks Looks(std::initializer_list<PropModel> models, AudioPlace sound = AudioPlace::None);

// The looks by the names that level files use.
using FurnitureTable = std::map<std::string, FurnitureLooks>;
const FurnitureTable& OfficeFurniture();
const FurnitureTable& IceBaseFurniture();
const FurnitureTable& ShipFurniture();
const FurnitureTable& TrainFurniture();  // looks the same in all locations
// Returns the look of a piece in a location with this furniture. Without meshes, the location has no look of
// its own for it.
FurnitureLooks LooksOf(const std::string& name, const FurnitureTable& location);

// The names of all furniture.
std::vector<std::string> FurnitureNames();
// The id by which a location finds a kind of furniture.
std::string FurnitureId(const std::string& name);

void AddFurniture(ThingCatalogue& catalogue);

}  // namespace game
