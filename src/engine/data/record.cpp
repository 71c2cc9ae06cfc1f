#include "engine/data/record.h"

#include <cmath>

namespace engine {

void JsonNode::Expected(const std::string& what) const {
    std::string place;
    const JsonNode* node = this;
    for (; node->parent; node = node->parent) {
        const bool inRecord = node->parent->parent && node->index < 0;
        place = (node->index < 0 ? (inRecord ? "." : "") + std::string(node->name)
                                 : "[" + std::to_string(node->index) + "]") +
                place;
    }
    throw DataError(std::string(node->name), place.empty() ? "the whole document" : place,
                    "expected " + what);
}

nlohmann::json ParseJson(const std::string& text, const std::string& file) {
    try {
        return nlohmann::json::parse(text, nullptr, true, true);
    } catch (const nlohmann::json::parse_error& error) {
        const size_t before = std::min(text.size(), error.byte - (error.byte > 0));
        const auto line = 1 + std::ranges::count(text.substr(0, before), '\n');
        const std::string message = error.what();
        const size_t reason = message.find("syntax error");
        throw DataError(file, "line " + std::to_string(line),
                        reason == std::string::npos ? message : message.substr(reason));
    }
}

namespace detail {
int64_t ReadInteger(const JsonNode& node, int64_t lowest, int64_t highest) {
    const double value = node.value.is_number() ? node.value.get<double>() : 0.5;
    if (value != std::floor(value)) node.Expected("a whole number");
    if (value < static_cast<double>(lowest) || value > static_cast<double>(highest))
        node.Expected("a number from " + std::to_string(lowest) + " to " + std::to_string(highest));
    return node.value.is_number_integer() ? node.value.get<int64_t>() : static_cast<int64_t>(value);
}

double ReadNumber(const JsonNode& node) {
    if (!node.value.is_number()) node.Expected("a number");
    return node.value.get<double>();
}
}  // namespace detail

}  // namespace engine
