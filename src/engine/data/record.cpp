#include "engine/data/record.h"

#include <cmath>

#include "engine/core/log.h"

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

namespace {
constexpr int kDeepest = 100;  // lists and objects inside each other

std::string LineOf(const std::string& text, size_t place) {
    return "line " + std::to_string(1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(place), '\n'));
}

// The functions that read and copy a document are recursive, so one that is nested too deeply would overflow
// the stack.
void CheckDepth(const std::string& text, const std::string& file) {
    int depth = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '"') {
            for (++i; i < text.size() && text[i] != '"'; ++i) i += text[i] == '\\';
        } else if (text.compare(i, 2, "//") == 0) {
            i = std::min(text.find('\n', i), text.size());
        } else if (text.compare(i, 2, "/*") == 0) {
            i = std::min(text.find("*/", i + 2), text.size());
        } else if (text[i] == '[' || text[i] == '{') {
            if (++depth > kDeepest)
                throw DataError(file, LineOf(text, i),
                                "expected at most " + std::to_string(kDeepest) + " lists inside each other");
        } else if (text[i] == ']' || text[i] == '}') {
            --depth;
        }
    }
}
}  // namespace

nlohmann::json ParseJson(const std::string& text, const std::string& file) {
    CheckDepth(text, file);
    try {
        return nlohmann::json::parse(text, nullptr, true, true);
    } catch (const nlohmann::json::parse_error& error) {
        const std::string message = error.what();
        const size_t reason = message.find("syntax error");
        throw DataError(file, LineOf(text, std::min(text.size(), error.byte - (error.byte > 0))),
                        reason == std::string::npos ? message : message.substr(reason));
    } catch (const nlohmann::json::exception& error) {
        // A number is too large; the message names it in quotes.
        const std::string message = error.what();
        const size_t from = message.find('\''), to = message.rfind('\'');
        const std::string number = from < to ? message.substr(from + 1, to - from - 1) : "";
        throw DataError(file, LineOf(text, std::min(text.size(), text.find(number))),
                        "expected a smaller number than " + number);
    }
}

namespace detail {
int64_t ReadInteger(const JsonNode& node, int64_t lowest, int64_t highest) {
    const double value = node.value.is_number() ? node.value.get<double>() : 0.5;
    if (value != std::floor(value)) node.Expected("a whole number");
    constexpr double kTooLarge = 9223372036854775808.0;  // for 64 bits
    if (value < static_cast<double>(lowest) || value > static_cast<double>(highest) || value >= kTooLarge)
        node.Expected("a number from " + std::to_string(lowest) + " to " + std::to_string(highest));
    return node.value.is_number_integer() ? node.value.get<int64_t>() : static_cast<int64_t>(value);
}

double ReadNumber(const JsonNode& node) {
    if (!node.value.is_number()) node.Expected("a number");
    const double number = node.value.get<double>();
    if (std::abs(number) > std::numeric_limits<float>::max()) node.Expected("a smaller number");
    return number;
}

void ReportLeftOut(const nlohmann::json& written, const nlohmann::ordered_json& known,
                   const std::string& file, const std::string& place) {
    if (written.is_object()) {
        for (const auto& [name, value] : written.items()) {
            const std::string there = place + (place.empty() ? "" : ".") + name;
            if (known.contains(name)) {
                ReportLeftOut(value, known[name], file, there);
            } else {
                Log::Error(file + ": " + there + ": expected the name of a setting");
            }
        }
    } else if (written.is_array() && !known.empty()) {
        if (written.size() != known.size())
            Log::Error(file + ": " + place + ": expected " + std::to_string(known.size()) + " entries");
        for (size_t i = 0; i < std::min(written.size(), known.size()); ++i)
            ReportLeftOut(written[i], known[i], file, place + "[" + std::to_string(i) + "]");
    }
}
}  // namespace detail

}  // namespace engine
