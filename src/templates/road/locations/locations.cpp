#include <map>

#include "engine/core/error.h"
#include "game/core/look/color_scheme.h"
#include "game/road/locations/location_settings.h"
#include "templates/level_content/props/furniture.h"
#include "templates/road/locations/location_icons.h"
#include "templates/road/locations/surroundings.h"

namespace game {
namespace {

LocationSettings MakeLocation(const std::string& name, const std::string& icon, const Template& surroundings,
                              const FurnitureTable& furniture) {
    LocationSettings location;
    location.name = name;
    location.locationSprite = icon;
    location.colorScheme = &ColorScheme::Get(name);
    location.prefabChange.push_back({.original = "street_background", .newPrefab = &surroundings});
    for (const std::string& piece : FurnitureNames())
        location.meshMatChange.push_back(
            {.original = FurnitureId(piece), .alternativeMeshes = LooksOf(piece, furniture)});
    return location;
}

}  // namespace

const LocationSettings& LocationSettings::Named(const std::string& name) {
    RegisterLocationIcons();
    static const std::map<std::string, LocationSettings> locations = {
        {"office", MakeLocation("office", "location_office", OfficeSurroundings(), OfficeFurniture())},
        {"ice_base",
         MakeLocation("ice_base", "location_ice_base", IceBaseSurroundings(), IceBaseFurniture())},
    };
    const auto found = locations.find(name);
    if (found == locations.end()) throw Error("there is no location '" + name + "'");
    return found->second;
}

}  // namespace game
