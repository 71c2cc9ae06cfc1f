#include <map>

#include "engine/core/error.h"
#include "game/core/look/color_scheme.h"
#include "game/road/locations/location_settings.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/level_content/props/furniture.h"
#include "templates/road/locations/location_icons.h"
#include "templates/road/locations/surroundings.h"

namespace game {
namespace {
// Guards who also work in the office, and get warm clothes at the ice base. The base's own guards have coats.
constexpr const char* kFreezing[] = {"enemy_johnny",      "enemy_keyholder", "enemy_withshield",
                                     "enemy_heavyjohnny", "enemy_melee",     "enemy_sniper",
                                     "enemy_mortar",      "enemy_demolition"};

LocationSettings MakeLocation(const std::string& name, const std::string& icon, const Template& surroundings,
                              const FurnitureTable& furniture) {
    LocationSettings location;
    location.name = name;
    location.locationSprite = icon;
    location.colorScheme = &ColorScheme::Get(name);
    location.prefabChange.push_back({.original = "street_background", .newPrefab = &surroundings});
    for (const std::string& piece : FurnitureNames()) {
        const FurnitureLooks looks = LooksOf(piece, furniture);
        location.meshMatChange.push_back({.original = FurnitureId(piece),
                                          .alternativeMeshes = looks.meshes,
                                          .soundWhenBroken = looks.sound});
    }
    return location;
}

// Adds coat, scarf, gloves and cap. The colours stay, by which the player knows the kind of guard.
FigureStyle DressedForTheCold(FigureStyle style) {
    style.outfit = Outfit::Coat;
    style.shortSleeves = false;
    style.scarf = true;
    if (style.gloves == kClear) style.gloves = style.shoes;
    if (style.headgear == Headgear::PeakedCap || style.headgear == Headgear::Cap ||
        style.headgear == Headgear::None)
        style.headgear = Headgear::Beanie;
    return style;
}

// In every second contract the walls have another colour.
LocationSettings MakeOffice() {
    LocationSettings location =
        MakeLocation("office", "location_office", OfficeSurroundings(), OfficeFurniture());
    location.additionalColorSchemes = {location.colorScheme, &ColorScheme::Get("office_lilac")};
    return location;
}

LocationSettings MakeIceBase() {
    LocationSettings location =
        MakeLocation("ice_base", "location_ice_base", IceBaseSurroundings(), IceBaseFurniture());
    for (const std::string guard : kFreezing)
        location.skinnedMeshMatChange.push_back(
            {guard, MakeLook(guard + " in the cold", DressedForTheCold(*FindEnemyKind(guard)->style))});
    return location;
}

}  // namespace

const LocationSettings& LocationSettings::Named(const std::string& name) {
    RegisterLocationIcons();
    static const std::map<std::string, LocationSettings> locations = {
        {"office", MakeOffice()},
        {"ice_base", MakeIceBase()},
        {"ship", MakeLocation("ship", "location_ship", ShipSurroundings(), ShipFurniture())},
    };
    const auto found = locations.find(name);
    if (found == locations.end()) throw Error("there is no location '" + name + "'");
    return found->second;
}

}  // namespace game
