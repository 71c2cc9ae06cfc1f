#include "game/core/publisher/delivered_numbers.h"

#include "engine/data/record.h"

namespace game {

void ExpectNoneBelowZero(const engine::JsonNode& node) {
    const nlohmann::json& value = node.value;
    if (value.is_number()) {
        const auto isNamed = [&](const char* part) { return node.name.find(part) != std::string_view::npos; };
        const bool isNone = value == -1 && (isNamed("Index") || isNamed("_start_"));
        if (value < 0 && !isNone) node.Expected("a number from 0 on");
    } else if (value.is_object()) {
        for (const auto& [name, member] : value.items()) ExpectNoneBelowZero({member, name, &node});
    } else if (value.is_array()) {
        for (size_t i = 0; i < value.size(); ++i)
            ExpectNoneBelowZero({value[i], {}, &node, static_cast<int>(i)});
    }
}

}  // namespace game
