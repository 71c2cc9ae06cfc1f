#pragma once
#include <array>
#include <deque>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/data/files.h"

// Reads records from JSON text and writes them. For both, a record lists its members once (FIELDS does it for
// members that have the same names in the file):
//
//     struct Price {
//         int Gems = 10;
//         std::vector<RewardType> For;
//
//         template <typename Visit>
//         void Fields(Visit&& field) {
//             field("gems", Gems);
//             field("for", For);
//         }
//     };
//     const auto price = ReadContentRecord<Price>("economy/price.json");
//
// Members may be numbers, texts, flags, enumerations (written as numbers, read by number or name), records,
// and arrays, vectors, deques, sets and text-keyed maps of these. Reading ignores unknown members and leaves
// missing ones as they are. An error names the file, the place in it and what was expected. A type with a
// notation of its own has its own ReadJson and WriteJson; if it is never saved, its WriteJson returns null.
namespace engine {

// One value of a document that is being read, and how to find it there.
struct JsonNode {
    const nlohmann::json& value;
    std::string_view name;  // of the member; of the file for the outermost value
    const JsonNode* parent = nullptr;
    int index = -1;  // in a list

    [[noreturn]] void Expected(const std::string& what) const;
};

nlohmann::json ParseJson(const std::string& text, const std::string& file);

namespace detail {
struct AnyVisitor {
    template <typename T>
    void operator()(const char* name, T& member) const {}
};
template <typename T>
concept Record = requires(T record) { record.Fields(AnyVisitor()); };
template <typename T>
concept List = requires(T list) { list.emplace_back(); };
template <typename T>
constexpr bool kIsArray = false;
template <typename T, size_t N>
constexpr bool kIsArray<std::array<T, N>> = true;

int64_t ReadInteger(const JsonNode& node, int64_t lowest, int64_t highest);
double ReadNumber(const JsonNode& node);

template <typename Enum>
Enum ReadEnum(const JsonNode& node) {
    const bool isText = node.value.is_string();
    for (const auto& [value, name] : EnumNames<Enum>())
        if (isText ? node.value == name : node.value == static_cast<int64_t>(value)) return value;
    std::string names;
    for (const auto& [value, name] : EnumNames<Enum>())
        names += (names.empty() ? "" : ", ") + std::string(name);
    node.Expected("one of " + names);
}

// Finds misspelt names: logs an error for each name that stands in the file, `written`, but not in `known`,
// the record read from it. Lists must be equally long, unless the one in `known` is empty or null.
void ReportLeftOut(const nlohmann::json& written, const nlohmann::ordered_json& known,
                   const std::string& file, const std::string& place = "");
}  // namespace detail

template <typename T>
void ReadJson(const JsonNode& node, T& into) {
    const nlohmann::json& json = node.value;
    if constexpr (detail::Record<T>) {
        if (!json.is_object()) node.Expected("an object");
        into.Fields([&](const char* name, auto& member) {
            const auto found = json.find(name);
            if (found != json.end() && !found->is_null()) ReadJson(JsonNode{*found, name, &node}, member);
        });
    } else if constexpr (std::is_same_v<T, bool>) {
        if (!json.is_boolean()) node.Expected("true or false");
        into = json.get<bool>();
    } else if constexpr (std::is_enum_v<T>) {
        into = detail::ReadEnum<T>(node);
    } else if constexpr (std::is_integral_v<T>) {
        into = static_cast<T>(
            detail::ReadInteger(node, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_floating_point_v<T>) {
        into = static_cast<T>(detail::ReadNumber(node));
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (!json.is_string()) node.Expected("a text");
        into = json.get<std::string>();
    } else if constexpr (detail::kIsArray<T>) {
        if (!json.is_array()) node.Expected("a list");
        for (size_t i = 0; i < std::min(into.size(), json.size()); ++i)
            ReadJson(JsonNode{json[i], {}, &node, static_cast<int>(i)}, into[i]);
    } else if constexpr (detail::List<T>) {
        if (!json.is_array()) node.Expected("a list");
        into.clear();
        for (size_t i = 0; i < json.size(); ++i)
            ReadJson(JsonNode{json[i], {}, &node, static_cast<int>(i)}, into.emplace_back());
    } else if constexpr (requires { typename T::mapped_type; }) {
        if (!json.is_object()) node.Expected("an object");
        into.clear();
        for (const auto& [key, value] : json.items()) ReadJson(JsonNode{value, key, &node}, into[key]);
    } else {  // a set
        std::vector<typename T::key_type> members;
        ReadJson(node, members);
        into = T(members.begin(), members.end());
    }
}

template <typename T>
nlohmann::ordered_json WriteJson(const T& from) {
    if constexpr (detail::Record<T>) {
        nlohmann::ordered_json json = nlohmann::ordered_json::object();
        // Fields isn't const, since reading needs it too; writing changes nothing.
        const_cast<T&>(from).Fields(
            [&](const char* name, const auto& member) { json[name] = WriteJson(member); });
        return json;
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<int64_t>(from);
    } else if constexpr (requires { typename T::mapped_type; }) {
        nlohmann::ordered_json json = nlohmann::ordered_json::object();
        for (const auto& [key, value] : from) json[key] = WriteJson(value);
        return json;
    } else if constexpr (requires { from.begin(); } && !std::is_same_v<T, std::string>) {
        nlohmann::ordered_json json = nlohmann::ordered_json::array();
        for (const auto& member : from) json.push_back(WriteJson(member));
        return json;
    } else {
        return from;
    }
}

// `file` names the text in error messages.
template <typename T>
void ReadRecord(const std::string& text, const std::string& file, T& into) {
    const nlohmann::json json = ParseJson(text, file);
    ReadJson(JsonNode{json, file}, into);
}
template <typename T>
T ReadRecord(const std::string& text, const std::string& file) {
    T record;
    ReadRecord(text, file, record);
    return record;
}
// For the game's own files, which people write: names that no member has are reported.
template <typename T>
void ReadOwnRecord(const std::string& text, const std::string& file, T& into) {
    const nlohmann::json json = ParseJson(text, file);
    ReadJson(JsonNode{json, file}, into);
    detail::ReportLeftOut(json, WriteJson(into), file);
}
template <typename T>
T ReadOwnRecord(const std::string& text, const std::string& file) {
    T record;
    ReadOwnRecord(text, file, record);
    return record;
}
template <typename T>
T ReadContentRecord(const std::string& name) {
    return ReadOwnRecord<T>(ReadContent(name), "content/" + name);
}
template <typename T>
std::string WriteRecord(const T& record) {
    return WriteJson(record).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace engine
