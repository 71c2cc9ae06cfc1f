#pragma once
#include <nlohmann/json.hpp>
#include <string>

#include "game/core/types/game_mode_type.h"

namespace game {

struct AnalyticsUtils {
    using Map = nlohmann::ordered_json;  // an object, in the order of adding

    // Writes the map as JSON in one line, which keeps the spaces of an indented document:
    //     {  "event_number": 3,  "level": 1}
    static std::string ConvertToJson(const Map& map);
    // The number with as few digits as are needed to tell it from its neighbours, such as 0.1 and not
    // 0.10000000149.
    static double Shortest(float number);
    static std::string AnalyticName(GameModeType mode);
};

}  // namespace game
