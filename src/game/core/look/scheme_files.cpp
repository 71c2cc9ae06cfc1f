#include <map>

#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "engine/math/color_text.h"
#include "engine/render/material.h"
#include "game/core/look/color_scheme.h"
#include "game/core/look/floor_patterns.h"
#include "game/core/look/level_materials.h"

// How looks are written in content/looks:
//
//     patterns.json  { "patterns": { "Paint": [ { "shaderPropertyName": "_Color" } ], ... } }
//     office.json    { "elements": [ { "target": "floor", "pattern": "Paint", "data": ["#cdbfa8"] }, ... ] }
namespace game {
namespace {
const std::map<std::string, TargetElement>& Targets() {
    static const std::map<std::string, TargetElement> targets = {
        {"scene", {}},
        {"floor", {LevelMaterials::Shared().floor}},
        {"carpet", {LevelMaterials::Shared().carpet}},
        {"wall", {LevelMaterials::Shared().wall}},
        {"wallTop", {LevelMaterials::Shared().wallTop}},
        {"glass", {LevelMaterials::Shared().glass}},
        {"ledge", {LevelMaterials::Shared().ledge}},
        {"foundation", {LevelMaterials::Shared().foundation}},
        {"pit", {LevelMaterials::Shared().pit}},
        {"lightAngleX", {&SharedValues::lightAngleX}},
        {"lightAngleY", {&SharedValues::lightAngleY}},
        {"lightAngleZ", {&SharedValues::lightAngleZ}},
        {"lightIntensity", {&SharedValues::lightIntensity}},
        {"cameraColor", {&SharedValues::cameraColor}},
    };
    return targets;
}

struct PatternFile {
    std::map<std::string, Pattern> patterns;

    FIELDS(patterns)
};

struct SchemeFile {
    struct Element {
        TargetElement target;
        std::string pattern;
        std::vector<DataElement> data;

        FIELDS(target, pattern, data)
    };
    std::vector<Element> elements;

    FIELDS(elements)
};

// Empty when the node holds no text. No target or pattern has an empty name, so none is found then.
std::string TextOf(const JsonNode& node) {
    return node.value.is_string() ? node.value.get<std::string>() : "";
}
}  // namespace

void ReadJson(const JsonNode& node, TargetElement& target) {
    const auto found = Targets().find(TextOf(node));
    if (found != Targets().end()) {
        target = found->second;
        return;
    }
    std::string names;
    for (const auto& [name, known] : Targets()) names += (names.empty() ? "" : ", ") + name;
    node.Expected("one of " + names);
}

void ReadJson(const JsonNode& node, DataElement& data) {
    if (node.value.is_number()) {
        data.value = node.value.get<float>();
    } else if (node.value.is_boolean()) {
        data.value = node.value.get<bool>();
    } else if (node.value.is_array()) {
        std::array<float, 3> numbers{};
        ReadJson(node, numbers);
        data.value = Vec3(numbers[0], numbers[1], numbers[2]);
    } else if (const auto color = ReadColor(TextOf(node))) {
        data.value = *color;
    } else if (const auto pattern = FloorPattern(TextOf(node))) {
        data.value = pattern;
    } else {
        TargetElement material;
        ReadJson(node, material);
        const auto* model = std::get_if<std::shared_ptr<Material>>(&material.target);
        if (!model)
            node.Expected(
                "a colour like #4f86a8, a number, true, false, [x, y, z], a floor pattern or a material");
        data.value = *model;
    }
}

nlohmann::ordered_json WriteJson(const TargetElement&) { return nullptr; }
nlohmann::ordered_json WriteJson(const DataElement&) { return nullptr; }

ColorScheme& ColorScheme::Get(const std::string& name) {
    static const PatternFile patternFile = ReadContentRecord<PatternFile>("looks/patterns.json");
    static std::map<std::string, ColorScheme> schemes;
    if (const auto known = schemes.find(name); known != schemes.end()) return known->second;

    const std::string file = "looks/" + name + ".json";
    std::vector<ColorSchemeElement> elements;
    for (SchemeFile::Element& element : ReadContentRecord<SchemeFile>(file).elements) {
        const std::string place = "elements[" + std::to_string(elements.size()) + "]";
        const auto pattern = patternFile.patterns.find(element.pattern);
        if (pattern == patternFile.patterns.end())
            throw DataError("content/" + file, place + ".pattern", "expected a name from patterns.json");
        const auto open =
            std::ranges::count_if(pattern->second, [](const auto& part) { return part.dataConst.empty(); });
        if (std::ssize(element.data) != open)
            throw DataError("content/" + file, place + ".data",
                            "expected " + std::to_string(open) + " values");
        elements.push_back({std::move(element.target), &pattern->second, std::move(element.data)});
    }
    ColorScheme& scheme = schemes[name];
    scheme.elements = std::move(elements);
    return scheme;
}

}  // namespace game
