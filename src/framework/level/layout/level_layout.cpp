#include "framework/level/layout/level_layout.h"

#include <algorithm>
#include <fstream>
#include <sstream>

namespace game {
namespace {
using Json = nlohmann::json;

Tile TileOf(char sign) {
    switch (sign) {
        case '#':
            return Tile::Wall;
        case '=':
            return Tile::LowWall;
        case '%':
            return Tile::Glass;
        case ' ':
            return Tile::Void;
        default:
            return Tile::Floor;
    }
}
bool IsFixed(char sign) { return std::string_view("#=%. ").find(sign) != std::string_view::npos; }

int LineOf(const std::string& text, size_t position) {
    return 1 + static_cast<int>(std::count(
                   text.begin(), text.begin() + static_cast<std::ptrdiff_t>(std::min(position, text.size())),
                   '\n'));
}

Vec3 PointOf(const Json& value, const std::string& file, const std::string& place) {
    if (!value.is_array() || value.size() != 2 || !value[0].is_number() || !value[1].is_number())
        throw DataError(file, place, "expected a point [x, z] in metres");
    return {value[0].get<float>(), 0, value[1].get<float>()};
}

void ReadPlan(const Json& json, LevelLayout& layout, const std::map<char, std::string>& legend) {
    const auto plan = json.find("plan");
    if (plan == json.end() || !plan->is_array() || plan->empty())
        throw DataError(layout.file, "plan", "expected a list of rows");
    layout.depth = static_cast<int>(plan->size());
    for (const Json& row : *plan) {
        if (!row.is_string()) throw DataError(layout.file, "plan", "expected each row to be a text");
        layout.width = std::max(layout.width, static_cast<int>(row.get_ref<const std::string&>().size()));
    }
    layout.tiles.assign(static_cast<size_t>(layout.width * layout.depth), Tile::Void);
    for (int line = 0; line < layout.depth; ++line) {
        const std::string& row = (*plan)[static_cast<size_t>(line)].get_ref<const std::string&>();
        const int z = layout.depth - 1 - line;
        for (int x = 0; x < static_cast<int>(row.size()); ++x) {
            const char sign = row[static_cast<size_t>(x)];
            layout.tiles[static_cast<size_t>(z * layout.width + x)] = TileOf(sign);
            if (IsFixed(sign)) continue;
            const std::string place = "plan, row " + std::to_string(line + 1) + ", sign " +
                                      std::to_string(x + 1) + " '" + sign + "'";
            const auto meaning = legend.find(sign);
            if (meaning == legend.end())
                throw DataError(layout.file, place, "expected a sign that the legend names");
            const Vec3 centre{static_cast<float>(x) + 0.5f, 0, static_cast<float>(z) + 0.5f};
            layout.things.push_back(
                {meaning->second, {centre}, {layout.file + ": " + place, Json::object()}});
        }
    }
}

void ReadThings(const Json& json, LevelLayout& layout) {
    const auto things = json.find("things");
    if (things == json.end()) return;
    if (!things->is_array()) throw DataError(layout.file, "things", "expected a list");
    for (size_t i = 0; i < things->size(); ++i) {
        Json entry = (*things)[i];
        const std::string place = "things[" + std::to_string(i) + "]";
        if (!entry.is_object() || !entry.contains("thing") || !entry["thing"].is_string())
            throw DataError(layout.file, place, "expected { \"thing\": \"name\", \"at\": [x, z] }");
        if (!entry.contains("at"))
            throw DataError(layout.file, place + ".at", "expected a point [x, z] in metres");
        PlacedThing placed;
        placed.thing = entry["thing"].get<std::string>();
        placed.pose.position = PointOf(entry["at"], layout.file, place + ".at");
        if (const auto turn = entry.find("turn"); turn != entry.end()) {
            if (!turn->is_number()) throw DataError(layout.file, place + ".turn", "expected degrees");
            placed.pose.rotation = Yaw(turn->get<float>());
        }
        for (const char* known : {"thing", "at", "turn"}) entry.erase(known);
        placed.settings = {layout.file + ": " + place + " (" + placed.thing + ")", std::move(entry)};
        layout.things.push_back(std::move(placed));
    }
}
}  // namespace

// --- settings

void ThingSettings::Complain(const std::string& key, const std::string& expected) const {
    throw DataError(place_, key, "expected " + expected);
}

template <typename T>
T ThingSettings::Read(const std::string& key, const T& otherwise, const char* expected) const {
    read_.push_back(key);
    const auto found = values_.find(key);
    if (found == values_.end()) return otherwise;
    const bool fits = std::is_same_v<T, bool>          ? found->is_boolean()
                      : std::is_same_v<T, int>         ? found->is_number_integer()
                      : std::is_same_v<T, std::string> ? found->is_string()
                                                       : found->is_number();
    if (!fits) Complain(key, expected);
    return found->get<T>();
}

float ThingSettings::Number(const std::string& key, float otherwise) const {
    return Read(key, otherwise, "a number");
}
int ThingSettings::Integer(const std::string& key, int otherwise) const {
    return Read(key, otherwise, "a whole number");
}
bool ThingSettings::Flag(const std::string& key, bool otherwise) const {
    return Read(key, otherwise, "true or false");
}
std::string ThingSettings::Text(const std::string& key, const std::string& otherwise) const {
    return Read(key, otherwise, "a text");
}

std::vector<std::string> ThingSettings::Texts(const std::string& key) const {
    read_.push_back(key);
    std::vector<std::string> texts;
    const auto found = values_.find(key);
    if (found == values_.end()) return texts;
    if (!found->is_array()) Complain(key, "a list of texts");
    for (const Json& text : *found) {
        if (!text.is_string()) Complain(key, "a list of texts");
        texts.push_back(text.get<std::string>());
    }
    return texts;
}

std::vector<Vec3> ThingSettings::Points(const std::string& key) const {
    read_.push_back(key);
    std::vector<Vec3> points;
    const auto found = values_.find(key);
    if (found == values_.end()) return points;
    if (!found->is_array()) Complain(key, "a list of points [x, z]");
    for (const Json& point : *found) points.push_back(PointOf(point, place_, key));
    return points;
}

std::vector<std::string> ThingSettings::Unread() const {
    std::vector<std::string> unread;
    for (const auto& [key, value] : values_.items())
        if (std::find(read_.begin(), read_.end(), key) == read_.end()) unread.push_back(key);
    return unread;
}

// --- the file

LevelLayout LevelLayout::Load(const std::string& name) {
    const std::string file = "content/levels/" + name + ".json";
    std::ifstream stream(std::string(PROJECT_FOLDER "/") + file);
    if (!stream) throw DataError(file, "the file", "expected a level of this name");
    std::ostringstream text;
    text << stream.rdbuf();
    return Parse(text.str(), file);
}

LevelLayout LevelLayout::Parse(const std::string& text, const std::string& file) {
    Json json;
    try {
        json = Json::parse(text);
    } catch (const Json::parse_error& error) {
        throw DataError(file, "line " + std::to_string(LineOf(text, error.byte)), "expected valid JSON");
    }
    if (!json.is_object()) throw DataError(file, "line 1", "expected { ... }");

    LevelLayout layout;
    layout.file = file;
    std::map<char, std::string> legend;
    if (const auto entries = json.find("legend"); entries != json.end()) {
        if (!entries->is_object()) throw DataError(file, "legend", "expected { \"sign\": \"thing\" }");
        for (const auto& [sign, thing] : entries->items()) {
            if (sign.size() != 1 || IsFixed(sign[0]) || !thing.is_string())
                throw DataError(file, "legend \"" + sign + "\"",
                                "expected one free sign and the name of a thing");
            legend[sign[0]] = thing.get<std::string>();
        }
    }
    ReadPlan(json, layout, legend);
    ReadThings(json, layout);
    for (const char* known : {"legend", "plan", "things"}) json.erase(known);
    layout.settings = {file, std::move(json)};
    layout.title = layout.settings.Text("title", "");
    return layout;
}

}  // namespace game
