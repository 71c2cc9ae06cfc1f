#include "game/core/config/delivered_numbers.h"

#include "engine/data/record.h"

namespace game {

void ExpectNoneBelowZero(const engine::JsonNode& node) {
    const nlohmann::json& value = node.value;
    if (value.is_number()) {
        const bool mayBeNone = node.name.find("Index") != std::string_view::npos && value == -1;
        if (value < 0 && !mayBeNone) node.Expected("a number from 0 on");
    } else if (value.is_object()) {
        for (const auto& [name, member] : value.items()) ExpectNoneBelowZero({member, name, &node});
    } else if (value.is_array()) {
        for (size_t i = 0; i < value.size(); ++i)
            ExpectNoneBelowZero({value[i], {}, &node, static_cast<int>(i)});
    }
}

}  // namespace game
