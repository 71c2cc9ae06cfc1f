#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/render/effects/gradient.h"
#include "engine/scene/component.h"
#include "game/base/shared_values.h"

namespace engine {
class Material;
class Texture;
struct Sprite;
}  // namespace engine

// The look of a scene, taken from it and put back: colours, materials, pictures and light that were tuned in
// one place can be kept and used in another.
namespace game {

// The parts of an object that a look may change, by number.
class RefConnector final : public Component {
public:
    std::vector<Ref<SceneObject>> sceneObjs;
    std::vector<std::shared_ptr<Material>> materials;
};

// What a value belongs to. std::monostate stands for the light and fog of the scene.
using LookTarget = std::variant<std::monostate, Ref<RefConnector>, std::shared_ptr<Material>, ColorVariable*,
                                FloatVariable*>;
using LookValue = std::variant<std::monostate, Color, float, int, std::shared_ptr<Texture>,
                               std::shared_ptr<Material>, std::shared_ptr<Sprite>, Gradient>;

// Which properties of one kind of target belong to the look.
struct ColorSchemePattern {
    struct PatternElement {
        std::function<LookValue(const LookTarget&)> GetData;
        std::function<void(const LookTarget&, const LookValue&)> SetData;
    };
    std::string name;
    std::vector<PatternElement> elements;

    // --- properties of a material. If the target is a RefConnector, `number` picks one of its materials
    static PatternElement MaterialColor(std::string property, int number = 0);
    static PatternElement MaterialFloat(std::string property, int number = 0);
    static PatternElement MaterialInt(std::string property, int number = 0);
    // The shader and all values. GetSchemeFromGame leaves them out.
    static PatternElement WholeMaterial(int number = 0);
    static PatternElement MaterialTexture(std::string property, int number = 0);
    // --- properties of the object that `number` picks in a RefConnector
    static PatternElement StartColor(int number);     // of its particles
    static PatternElement TrailGradient(int number);  // of its trail
    static PatternElement ChangeSprite(int number);
    static PatternElement ChangeMaterial(int number);
    // --- a shared value, and properties of the scene
    static PatternElement SharedValue();
    static PatternElement AmbientColors(int which);  // 0 from the sky, 1 from the side, 2 from the ground
    static PatternElement FogColor();
    static PatternElement FogDensity();
    static PatternElement FogDistance(bool end);
};

class ColorSchemeSO {
public:
    struct ConfigurationElement {
        LookTarget target;
        std::vector<LookValue> data;  // one for each element of the pattern
    };
    struct PatternConfiguration {
        const ColorSchemePattern* pattern = nullptr;
        std::vector<ConfigurationElement> elements;
    };
    std::string name;
    std::vector<PatternConfiguration> elements;

    void SetSchemeToGame() const;
    void GetSchemeFromGame();
    // Whether both schemes have the same patterns and targets; otherwise the log says where they differ.
    bool isSame(const ColorSchemeSO& other) const;
};

}  // namespace game
