#include "game/core/publisher/analytics_utils.h"

#include <array>
#include <charconv>

#include "engine/core/enum_names.h"
#include "game/base/game.h"

namespace game {

std::string AnalyticsUtils::ConvertToJson(const Map& map) {
    if (map.empty()) return "{}";
    std::string text = map.dump(2, ' ', false, Map::error_handler_t::replace);
    std::erase_if(text, [](char sign) { return sign == '\n' || sign == '\r'; });
    return text;
}

double AnalyticsUtils::Shortest(float number) {
    std::array<char, 32> digits;
    const auto end = std::to_chars(digits.begin(), digits.end(), number).ptr;
    double value = number;
    std::from_chars(digits.begin(), end, value);
    return value;
}

std::string AnalyticsUtils::AnalyticName(GameModeType mode) {
    switch (mode) {
        case GameModeType::Default:
            return "Laboratory";
        case GameModeType::ZombieInfection:
            return "Infection";
        case GameModeType::ZombieSurvival:
            return "Survival";
        default:
            return NameOf(mode);
    }
}

}  // namespace game
