#pragma once
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/fields.h"
#include "game/base/game.h"
#include "game/base/shared_values.h"

namespace engine {
class Material;
class Texture;
struct JsonNode;
}  // namespace engine

namespace game {

// A value of a look. Data files write "#4f86a8" or "#4f86a8ff", 0.5, true, [x, y, z], or the name of a
// material or of a floor pattern.
struct DataElement {
    std::variant<float, bool, Color, Vec3, std::shared_ptr<Texture>, std::shared_ptr<Material>> value;
};
void ReadJson(const JsonNode& node, DataElement& data);
nlohmann::ordered_json WriteJson(const DataElement& data);  // always null: looks are only read

// What a look changes: the light and fog of the scene (std::monostate), a shared material, or a shared value.
// Data files name it: "scene"; "floor", "wallTop" and their like for materials; "lightAngleX", "cameraColor"
// and their like for values.
struct TargetElement {
    std::variant<std::monostate, std::shared_ptr<Material>, ColorVariable*, FloatVariable*, Vector3Variable*>
        target;
};
void ReadJson(const JsonNode& node, TargetElement& target);
nlohmann::ordered_json WriteJson(const TargetElement& target);  // always null: looks are only read

// One thing to change about a target.
struct PatternElement {
    enum class PatternElementType { MaterialCopy, MaterialChange, RenderSettings, SetVariables };
    enum class MaterialDataType { ColorData, FloatData, IntegerData, TextureData, KeywordSet };
    enum class RenderSettingsType {
        SkyColor,
        EquatorColor,
        GroundColor,
        FogColor,
        FogDensity,
        FogStart,
        FogEnd
    };

    PatternElementType currentType = PatternElementType::MaterialChange;
    MaterialDataType materialDataType = MaterialDataType::ColorData;
    std::string shaderPropertyName = "_Color";
    RenderSettingsType renderSettingsType = RenderSettingsType::SkyColor;
    // With one element, every scheme gets this value; without, each scheme has its own.
    std::vector<DataElement> dataConst;

    FIELDS(currentType, materialDataType, shaderPropertyName, renderSettingsType, dataConst)
    // A change that does not fit the target or the data is left out, with a DLog::Error.
    void SetDataToTarget(const TargetElement& target, const DataElement& data) const;
    // Raises an error when there is no target.
    DataElement GetDataFromTarget(const TargetElement& target) const;
};

// The changes that make up the look of one kind of target. Many schemes share a pattern.
using Pattern = std::vector<PatternElement>;

// The look of a location. Materials, fog and ambient light keep it until another one is applied; the
// directional light and the background only until the next scene is loaded.
class ColorScheme {
public:
    struct ColorSchemeElement {
        TargetElement target;
        const Pattern* pattern = nullptr;
        std::vector<DataElement> data;  // for the pattern's elements without dataConst, in order
    };
    std::vector<ColorSchemeElement> elements;
    Event<> OnApply;

    // A file of content/looks by its name, read once. Raises an error that names what is wrong with it.
    static ColorScheme& Get(const std::string& name);

    void ApplyPublic() const;
    void Apply() const;  // applies the look and raises OnApply
    void Read();         // fills `data` with the look that the targets have now
};

}  // namespace game
