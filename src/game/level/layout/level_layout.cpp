#include "game/level/layout/level_layout.h"

#include <algorithm>

#include "engine/data/files.h"
#include "engine/data/record.h"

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
        case ',':
            return Tile::Carpet;
        case '~':
            return Tile::Pit;
        case ' ':
            return Tile::Void;
        default:
            return Tile::Floor;
    }
}
bool IsFixed(char sign) { return std::string_view("#=%.,~ ").find(sign) != std::string_view::npos; }

Vec3 PointOf(const Json& value, const std::string& file, const std::string& place) {
    if (!value.is_array() || value.size() != 2 || !value[0].is_number() || !value[1].is_number())
        throw DataError(file, place, "expected a point [x, z] in metres");
    return {value[0].get<float>(), 0, value[1].get<float>()};
}

// Reads what a line or a sign says about its thing. `base`: from where its place is measured.
PlacedThing ReadThing(Json entry, const std::string& file, const std::string& place, const char* positionKey,
                      Vec3 base) {
    if (!entry.is_object() || !entry.contains("thing") || !entry["thing"].is_string())
        throw DataError(file, place,
                        std::string("expected { \"thing\": \"name\", \"") + positionKey + "\": [x, z] }");
    PlacedThing placed;
    placed.thing = entry["thing"].get<std::string>();
    placed.pose.position = base;
    if (const auto at = entry.find(positionKey); at != entry.end())
        placed.pose.position += PointOf(*at, file, place + "." + positionKey);
    if (const auto turn = entry.find("turn"); turn != entry.end()) {
        if (!turn->is_number()) throw DataError(file, place + ".turn", "expected degrees");
        placed.pose.rotation = Yaw(turn->get<float>());
    }
    for (const char* known : {"thing", positionKey, "turn"}) entry.erase(known);
    placed.settings = {file + ": " + place + " (" + placed.thing + ")", std::move(entry)};
    return placed;
}

std::map<char, Json> ReadLegend(const Json& json, const std::string& file) {
    std::map<char, Json> legend;
    const auto entries = json.find("legend");
    if (entries == json.end()) return legend;
    if (!entries->is_object()) throw DataError(file, "legend", "expected { \"sign\": \"thing\" }");
    for (const auto& [sign, meaning] : entries->items()) {
        const std::string place = "legend \"" + sign + "\"";
        if (sign.size() != 1 || IsFixed(sign[0]))
            throw DataError(file, place, "expected one free sign and the name of a thing");
        legend[sign[0]] = meaning.is_string() ? Json{{"thing", meaning}} : meaning;
        ReadThing(legend[sign[0]], file, place, "shift", kZero);  // reports a mistake once, not at every sign
    }
    return legend;
}

void ReadPlan(const Json& json, LevelLayout& layout) {
    const std::map<char, Json> legend = ReadLegend(json, layout.file);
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
            Tile& tile = layout.tiles[static_cast<size_t>(z * layout.width + x)];
            tile = TileOf(sign);
            if (IsFixed(sign)) continue;
            const bool carpetAfter =
                x + 1 < static_cast<int>(row.size()) && row[static_cast<size_t>(x) + 1] == ',';
            if (layout.At(x - 1, z) == Tile::Carpet && carpetAfter) tile = Tile::Carpet;
            const std::string place = "plan, row " + std::to_string(line + 1) + ", sign " +
                                      std::to_string(x + 1) + " '" + sign + "'";
            const auto meaning = legend.find(sign);
            if (meaning == legend.end())
                throw DataError(layout.file, place, "expected a sign that the legend names");
            const Vec3 centre{static_cast<float>(x) + 0.5f, 0, static_cast<float>(z) + 0.5f};
            layout.things.push_back(ReadThing(meaning->second, layout.file, place, "shift", centre));
        }
    }
}

void ReadThings(const Json& json, LevelLayout& layout) {
    const auto things = json.find("things");
    if (things == json.end()) return;
    if (!things->is_array()) throw DataError(layout.file, "things", "expected a list");
    for (size_t i = 0; i < things->size(); ++i) {
        const Json& entry = (*things)[i];
        const std::string place = "things[" + std::to_string(i) + "]";
        if (entry.is_object() && entry.contains("thing") && !entry.contains("at"))
            throw DataError(layout.file, place + ".at", "expected a point [x, z] in metres");
        layout.things.push_back(ReadThing(entry, layout.file, place, "at", kZero));
    }
}
}  // namespace

// --- settings

ThingSettings::ThingSettings() : ThingSettings("", Json::object()) {}
ThingSettings::ThingSettings(std::string place, Json values)
    : place_(std::move(place)), values_(std::make_shared<const Json>(std::move(values))) {}

void ThingSettings::Set(const std::string& key, const std::string& text) {
    Json changed = *values_;
    changed[key] = text;
    values_ = std::make_shared<const Json>(std::move(changed));
}

void ThingSettings::Complain(const std::string& key, const std::string& expected) const {
    throw DataError(place_, key, "expected " + expected);
}

template <typename T>
T ThingSettings::Read(const std::string& key, const T& otherwise, const char* expected) const {
    read_.push_back(key);
    const auto found = values_->find(key);
    if (found == values_->end()) return otherwise;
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

std::vector<Vec3> ThingSettings::Points(const std::string& key) const {
    read_.push_back(key);
    std::vector<Vec3> points;
    const auto found = values_->find(key);
    if (found == values_->end()) return points;
    if (!found->is_array()) Complain(key, "a list of points [x, z]");
    for (const Json& point : *found) points.push_back(PointOf(point, place_, key));
    return points;
}

std::vector<std::string> ThingSettings::Unread() const {
    std::vector<std::string> unread;
    for (const auto& [key, value] : values_->items())
        if (std::find(read_.begin(), read_.end(), key) == read_.end()) unread.push_back(key);
    return unread;
}

// --- the file

bool LevelLayout::Has(std::string_view thing) const {
    return std::any_of(things.begin(), things.end(),
                       [=](const PlacedThing& placed) { return placed.thing == thing; });
}

void LevelLayout::RelieveGuards(const std::map<std::string, std::string>& relief) {
    std::map<std::string, int> met;
    for (PlacedThing& placed : things) {
        if (placed.thing != "enemy" && placed.thing != "boss") continue;
        const auto other =
            relief.find(placed.settings.Text("kind", placed.thing == "boss" ? "" : "enemy_johnny"));
        if (other != relief.end() && met[other->first]++ % 2 == 0) placed.settings.Set("kind", other->second);
    }
}

LevelLayout LevelLayout::Load(const std::string& name) {
    const std::string file = "levels/" + name + ".json";
    if (!std::filesystem::exists(ContentFile(file)))
        throw DataError("content/" + file, "the file", "expected a level of this name");
    return Parse(ReadContent(file), "content/" + file);
}

LevelLayout LevelLayout::Parse(const std::string& text, const std::string& file) {
    Json json = ParseJson(text, file);
    if (!json.is_object()) throw DataError(file, "line 1", "expected { ... }");

    LevelLayout layout;
    layout.file = file;
    ReadPlan(json, layout);
    ReadThings(json, layout);
    for (const char* known : {"legend", "plan", "things"}) json.erase(known);
    layout.settings = {file, std::move(json)};
    layout.title = layout.settings.Text("title", "");
    return layout;
}

}  // namespace game
